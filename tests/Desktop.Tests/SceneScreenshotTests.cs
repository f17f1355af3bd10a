using System.Diagnostics;
using SkiaSharp;

namespace Vostrel.Desktop.Tests;

public sealed class SceneScreenshotTests(VirtualDisplay display) : IClassFixture<VirtualDisplay>, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("vostrel-screenshots").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>The whole program, as a player starts it, shows something in every scene.</summary>
    [WindowTheory]
    [InlineData("Start", "mainScene")]
    [InlineData("Duel", "desert")]
    public async Task SceneIsNeitherEmptyNorUniform(string scene, string shows)
    {
        var screenshot = Path.Combine(_folder, "screenshot.png");
        var program = typeof(WorldRenderer).Assembly.Location;
        using var game = Process.Start(new ProcessStartInfo("dotnet", [program, "--scene", scene, "--shows", shows, "--after", "6", "--screenshot", screenshot])
        {
            Environment = { ["DISPLAY"] = display.Name, ["VOSTREL_DATA"] = _folder },
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        var log = Task.WhenAll(game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        await game.WaitForExitAsync().WaitAsync(TimeSpan.FromMinutes(4));
        var lines = string.Concat(await log);
        Assert.True(game.ExitCode == 0, lines);
        Assert.DoesNotContain("Exception", lines);

        using var pixels = SKBitmap.Decode(screenshot);
        var colors = new HashSet<int>();
        for (var y = 0; y < pixels.Height; y += 8)
        {
            for (var x = 0; x < pixels.Width; x += 8)
            {
                var color = pixels.GetPixel(x, y);
                colors.Add((color.Red >> 4) << 8 | (color.Green >> 4) << 4 | color.Blue >> 4);
            }
        }
        Assert.True(colors.Count > 40, $"Only {colors.Count} colours in {scene}.");
    }
}
