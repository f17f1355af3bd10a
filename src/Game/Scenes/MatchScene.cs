using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// The scene of every match, without its landscape: camera, soldiers, rifles, sounds and pages, bound to the
/// controllers that use them.
/// </summary>
public static class MatchScene
{
    public const string Name = "MultiPlayer";

    public static void Build(Scene scene)
    {
        // Everything wakes together when the scene is complete; only templates stay off.
        var eye = new SceneObject("Main Camera") { Tag = "MainCamera" };
        var camera = MultiPlayerCamera.Build(eye);

        new SceneObject("Computer opponent") { Tag = "BotAI" }.Add<BotAI>();
        var player = new SceneObject("Match") { Tag = "Player" };
        player.Add<MultiplayerScript>(match =>
        {
            AddFigures(match, player);
            CombatObjects.Build(match, camera);
            match.gunattachobj.Add<lightforgunScript>(lights => lights.gunlights = [.. match.gunattachobj.GetAllBelow<PointLight>()]);
            MatchSounds.Add(match, new SceneObject("Sounds"));
            Hud.Build(match, camera);
            AddPages(match);
            if (Main.MissionBasedGamePlay)
                MissionScene.Add(match);
        });
    }

    /// <summary>Builds a mission's map ahead of time: <see cref="Build"/> places the mission's people on its ground.</summary>
    public static void Prepare()
    {
        if (Main.MissionBasedGamePlay)
            Maps.Get(Maps.Mission, isRich: true);
    }

    private static void AddFigures(MultiplayerScript match, SceneObject root)
    {
        match.soldierObj = Soldier.CreateTemplate(root);
        match.PlayerShadow = Shadow("Player shadow");
        match.OpponentShadow = Shadow("Opponent shadow");
        match.bulletImpact = new SceneObject("Impact", root);

        // A blob shadow that stays with the soldier when the pose changes.
        static SceneObject Shadow(string name)
        {
            var shadow = new SceneObject(name);
            shadow.Add<FollowObject>();
            BlobShadow.AddMoving(shadow);
            return shadow;
        }
    }

    private static void AddPages(MultiplayerScript match)
    {
        match.resultPanelCanvas = Page("Result", 60);
        match.rankupPanelCanvas = Page("Promotion", 61);
        match.missionPanelCanvas = Page("Missions", 62);
        match.resultHandler = ResultPage.Add(
            match.resultPanelCanvas.Object, match.handleResultsPanelNext, match.handleResultPanelRematch, match.handleRankUpPanelFBShare,
            match.handleResultsPanelLeaderBoard);
        match.VictoryAnimPanel = ResultIntro.Add(match, "VICTORY", Theme.Accent, 60);
        match.DefeatAnimPanel = ResultIntro.Add(match, "DEFEAT", Theme.Ink, 60);
        RankUpPage.Add(match);
        match.inGameMenuRefScript.ssObj = ScreenshotPage.Add(match.Object, 63);
        match.LeaderboardPage = LeaderboardPage.Add(63);

        MissionNotice.Add(match);

        match.loadingCanvas = MatchLoadingScreen.Build(match);
    }

    private static Canvas Page(string name, int order) => PageKit.Canvas(name, order, active: false).Get<Canvas>()!;
}
