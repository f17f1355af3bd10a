using Vostrel.Engine;

namespace Vostrel.Game;

// The stars of the player's rank.
public sealed partial class logicScript
{
    /// <summary>The outlines of the stars. Each rank has its own number of them.</summary>
    public SceneObject[] starfillBg = [];

    public SceneObject[] starfill = [];

    public void checkForStars()
    {
        var ranks = Main.achievements;
        var places = ranks.levelStars[ranks.levelNumber];
        var earned = ranks.levelNumber == Achievements.NumRanks - 1 ? places : Stored.GetInt("achievedStars");
        for (var star = 0; star < starfill.Length; star++)
        {
            starfillBg[star].SetActive(star < places || star < earned);
            starfill[star].SetActive(star < earned);
        }
    }
}
