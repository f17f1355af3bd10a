using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// What the two soldiers do. Soldier 1 is the player's, any other the opponent's.
public sealed partial class MultiplayerScript
{
    /// <summary>A lying opponent is still to be lifted out of the ground.</summary>
    public bool incrementProneY = true;

    // The opponent bends over a wound.
    public bool startAnimResetTimer;
    public float startAnimResetTimerCounter;

    /// <summary>Template of the arrow over the opponent in the first match.</summary>
    public SceneObject pointerTemplate = null!;
    public SceneObject? pointerObj;
    public bool hasMadePointerPartOfEnemy;

    public void PlayIdleAnimation(int soldier)
    {
    }

    public void PlayFireAnimation(int soldier)
    {
    }

    public void PlayHurtAnimation(int soldier)
    {
    }

    /// <param name="soldier">Not used.</param>
    public void UpdateIdleAnimations(int soldier = 0)
    {
    }

    public void PlayDeathAnimation(int soldier)
    {
    }

    public void PlayPlayerDeathAnimation()
    {
    }

    public void setEnemyAnimSpeed(float speed)
    {
    }

    public SceneObject getPlayerTransform() => soldierPlayerObj;

    public SceneObject getOpponentTransform() => soldierEnemyObj;

    public Vector3 GetOpponentPosition() => soldierEnemyObj.Position;

    public Vector3 GetOpponentPlayerPos() => soldierEnemyObj.Position;

    public void SetActivePlayer(bool active) => soldierEnemyObj.SetActive(active);

    public void makePointerPartOfEnemy()
    {
    }

    public void makePointerVisible(bool visible)
    {
    }
}
