using System.Numerics;

namespace Vostrel.Desktop.Tests;

public sealed class RasterSizeTests
{
    /// <summary>After a shot the scope comes back so slowly that it fills the same pixels for several frames.</summary>
    [Fact]
    public void AGraphicThatStillMovesIsNotDrawnAgain()
    {
        var scope = new RasterSize();
        Show(720);
        Show(722.4f);
        Show(722.1f);
        Show(721.8f);
        Assert.Equal(720, scope.Size.X);

        Show(730);
        Show(730);
        Assert.Equal(730, scope.Size.X);

        void Show(float size) => scope.Follow(new Vector2(MathF.Round(size)), new Vector2(size), new Vector2(720));
    }
}
