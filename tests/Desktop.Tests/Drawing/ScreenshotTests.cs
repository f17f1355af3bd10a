using Vostrel.Engine;

namespace Vostrel.Desktop.Tests;

public sealed class ScreenshotTests
{
    /// <summary>A failure inside the image library would end the program.</summary>
    [LinuxFact]
    public void AFullDiskIsAnOrdinaryFault()
    {
        var pixels = new byte[64 * 64 * 4];
        new Random(1).NextBytes(pixels);

        Assert.Throws<IOException>(() => Screenshot.Save(new Texture("Screenshot", 64, 64, () => pixels), "/dev/full"));
    }
}
