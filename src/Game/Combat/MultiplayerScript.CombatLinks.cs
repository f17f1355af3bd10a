using Vostrel.Engine;

namespace Vostrel.Game;

// What other subsystems add to the shots. Each fills in its part in a file of its own;
// a step that nobody fills in does not happen.
public sealed partial class MultiplayerScript
{
    /// <summary>Tells the Glory room of all kills so far, and the seconds that they took.</summary>
    partial void SendGloryKill(int kills, float seconds);

    /// <summary>Everybody in a Glory room shoots in the same wind.</summary>
    partial void AskForGloryWeather(ref float wind, ref float distance);

    /// <summary>A shot struck something in a mission; the character that it belongs to, if any, takes it.</summary>
    partial void HitInMission(SceneObject struck);

    /// <summary>Every character of the mission hears the shot.</summary>
    partial void HearShotInMission();
}

public sealed partial class BotAI
{
    partial void AskForGloryLevel(ref int level);
}
