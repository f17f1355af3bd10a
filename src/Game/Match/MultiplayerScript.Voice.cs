using Vostrel.Engine;

namespace Vostrel.Game;

// The narrator.
public sealed partial class MultiplayerScript
{
    public void playStartVO()
    {
    }

    /// <summary>Remarks upon the player's last hit.</summary>
    public void playHeadShotVO()
    {
    }

    public void playEnemyTakesFirstShotVO()
    {
    }

    public void playNearMissVO()
    {
    }

    public void playVictoryVO()
    {
    }

    public void playDefeatVO()
    {
    }
}
