using Vostrel.Engine;

namespace Vostrel.Game;

// Soldiers, bullets and counters, put in place once the level is there.
public sealed partial class MultiplayerScript
{
    /// <summary>The match is set up.</summary>
    public bool doonceloadAfterABSuccess;

    /// <summary>Template of both soldiers.</summary>
    public SceneObject soldierObj = null!;
    public SceneObject soldierPlayerObj = null!;
    public SceneObject soldierEnemyObj = null!;
    public SceneObject OpponentShadow = null!;
    public SceneObject PlayerShadow = null!;

    /// <summary>Template of both bullets.</summary>
    public SceneObject bulletObj = null!;
    public SceneObject bulletImpact = null!;
    public SceneObject bloodOnEnemyObj = null!;

    public RayHit? hitForAdjust;

    /// <summary>The opponent's first position of a duel is still to be taken.</summary>
    public bool setEnemyPosition;

    /// <summary>Turns the opponent to the player.</summary>
    public void SetUpEnemyPositionInMissions() => soldierEnemyObj.LookAt(Camera.Main!.Object.Position);
}
