using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Which picture the scope shows.
public sealed partial class InGameMenu
{
    /// <summary>Wins of a lifetime that bring the gun's own reticle.</summary>
    private const int WinsForOwnReticle = 5;

    /// <summary>By gun: the scope steps at which the second, third and fourth grade begin, and how many there are.</summary>
    private static readonly int[][] ReticleGrades = [[0, 1, 2, 3], [0, 2, 4, 5], [0, 2, 4, 7], [0, 3, 6, 9], [0, 4, 8, 12]];

    /// <summary>The basic one, then four for each gun.</summary>
    public Texture[] scopeTextures = [];
    public Texture? currentScopeTex;

    /// <summary>Takes the reticle that the player's wins and the gun's scope have earned.</summary>
    public void LoadCurrentScope()
    {
        var gun = Main.currentEquippedGunId;
        if (gun < 0 || gun >= ReticleGrades.Length)
            return;

        scopeTextures = Reticles.In(Levels.Of(Main.instance.GetLevelEnvironmentId()).ScopeColor ?? Color.White);
        var isBasic = !Main.showWindDistancetutorial && Main.playerStats.totalWins < WinsForOwnReticle;
        currentScopeTex = scopeTextures[isBasic ? 0 : 1 + 4 * gun + ReticleGrade(gun)];
        if (World.UsesBackgroundWork)
            currentScopeTex.MakeEarly();
        multiplayerScriptRef.SetQuadTex();
    }

    private static int ReticleGrade(int gun)
    {
        var steps = ReticleGrades[gun];
        var grade = 3;
        while (grade > 0 && !OwnsScope(gun, steps[grade - 1], steps[grade] - 1))
            grade--;
        return grade;
    }
}
