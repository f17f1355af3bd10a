namespace Vostrel.Desktop.Tests;

public sealed class FirstMinutesTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel-newcomer").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [PlayFact]
    public void ANewcomerWinsTheFirstLessonAndFindsTheProgressAgain()
    {
        const string Name = "wren", Experience = "15 / 20 XP";
        using var display = new VirtualDisplay(isSeparate: true);
        ChooseLowestGraphics();
        using (var player = new Newcomer(display.Name!, _folder))
        {
            player.SkipIntro();
            player.Until(sight => sight.Shows("Enter your name") && sight.Buttons.ContainsKey("OK"), "The game doesn't get past its intro.", patience: 60);
            player.Type(Name + "n");
            player.Press("BackSpace", sight => sight.Texts.Contains(Name));
            player.MinimiseAndResize(640, 400);
            player.Click("OK");
            player.Click("Claim");

            player.Until(sight => sight.Shows("Move the mouse"), "The first lesson doesn't begin.", patience: 60);
            player.TryMouse();
            player.FindOpponent();
            player.RaiseScope();
            player.Steady();
            player.Fire();
            var result = player.Until(sight => sight.Buttons.ContainsKey("Next"), "The hit brings no result.");
            Assert.True(result.Shows("VICTORY"), $"The hit doesn't win: {string.Join(" | ", result.Texts)}");
            Assert.True(result.LongestSound > 1, $"The game is silent or stutters: no sound lasts longer than {result.LongestSound:0.000} s.");
            player.Until(sight => sight.Texts.Contains(Experience), $"The result's bar doesn't fill up to {Experience}.");

            player.Click("Next");
            player.Until(HasProgress, $"The menu doesn't show {Name} with {Experience}.", patience: 40);
            player.Close();
        }

        using (var player = new Newcomer(display.Name!, _folder))
        {
            player.SkipIntro();
            player.Until(HasProgress, $"The progress isn't stored: after a new start, the menu doesn't show {Name} with {Experience}.", patience: 40);
            player.Close();
        }

        bool HasProgress(Sight sight) => sight.Texts.Contains(Name) && sight.Texts.Contains(Experience);
    }

    /// <summary>Saves nothing else, so that the profile still counts as new.</summary>
    private void ChooseLowestGraphics()
    {
        var profile = Directory.CreateDirectory(Path.Combine(_folder, new Options().Profile)).FullName;
        using var settings = new SqliteSettingsFile(Path.Combine(profile, "settings.db"));
        settings.Load();
        settings.Commit(new Dictionary<string, object?> { ["UserSelectedGFX"] = 0 });
    }
}
