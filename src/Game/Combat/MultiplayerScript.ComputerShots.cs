namespace Vostrel.Game;

// What the computer opponent's shots do to the player. They set the same flags as a human opponent's messages.
public sealed partial class MultiplayerScript
{
    /// <summary>Percentage of a shot's power that gets through in the lessons, whatever it hits.</summary>
    private const int LessonPercent = 5;

    internal static readonly int[] ComputerPercent = [100, 80, 50];
    private static readonly string[] Limbs = [.. Content.BodyShape.Pieces.Keys.Where(piece => Ballistics.AreaOf(piece) == BodyArea.Limbs)];

    public void AIHeadShot() => TakeHit(BodyArea.Head, "Head");

    public void AIBodyShot() => TakeHit(BodyArea.Torso, "Torso");

    public void AILimbsShot() => TakeHit(BodyArea.Limbs, Limbs[World.Random.Range(0, Limbs.Length)]);

    public void AIMissedShot()
    {
        Main.playerHitAreaName = " ";
        Main.enemyFirstShotFired = true;
        Main.showOpponentShootSpark = true;
    }

    private void TakeHit(BodyArea area, string place)
    {
        inGameMenuRefScript.triggerHurtCanvas();
        Main.enemyFirstShotFired = true;
        thisLevelHitsReceiveCount++;

        var percent = Lessons.SparePlayer
            ? LessonPercent
            : Ballistics.PercentThrough(area, ComputerPercent[(int)area], Main.instance.ArmorOwnedData);
        var health = Main.playerHealth - Ballistics.Damage(percent, Main.opponentPower);
        Main.playerHealth = Math.Max(Ballistics.Spare(health, area == BodyArea.Limbs ? 5 : 10), 0);
        if (Main.playerHealth == 0)
        {
            Main.opponentKilledYou = true;
            Main.opponentKillTime = Main.oneRoundTimeCounter;
            Main.cameraOnPlayer = true;
        }
        Main.updatePlayerHealth = true;
        Main.showBloodForPlayer = true;
        Main.showOpponentShootSpark = true;
        Main.playerHitAreaName = place;
        inGameMenuRefScript.setHitBodyArea(0, place);
    }
}
