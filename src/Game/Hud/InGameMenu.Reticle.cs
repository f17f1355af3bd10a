using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Which reticle the scope shows.
public sealed partial class InGameMenu
{
    /// <summary>Total wins that unlock the gun's own reticle.</summary>
    private const int WinsForOwnReticle = 5;

    /// <summary>The basic one, then four for each gun.</summary>
    public Texture[] scopeTextures = [];
    public Texture? currentScopeTex;

    /// <summary>Chooses the reticle by the player's wins and the gun's scope upgrades.</summary>
    public void LoadCurrentScope()
    {
        var gun = Main.currentEquippedGunId;
        if (Guns.Find(gun) is not { } rifle)
            return;

        scopeTextures = Reticles.In(Levels.Of(Main.instance.GetLevelEnvironmentId()).ScopeColor ?? Color.White, hasMarks: HasWind);
        var isBasic = !Main.showWindDistancetutorial && Main.playerStats.totalWins < WinsForOwnReticle;
        currentScopeTex = scopeTextures[isBasic ? 0 : 1 + 4 * gun + ReticleGrade(rifle)];
        if (World.UsesBackgroundWork)
            currentScopeTex.Preload();
        multiplayerScriptRef.SetQuadTex();
    }

    private static int ReticleGrade(Gun gun)
    {
        var steps = gun.ReticleGrades;
        var grade = 3;
        while (grade > 0 && !OwnsScope(gun.Id, steps[grade - 1], steps[grade] - 1))
            grade--;
        return grade;
    }
}
