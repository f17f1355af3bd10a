using System.Numerics;

namespace Vostrel.Desktop.Tests;

public sealed class WheelTests
{
    /// <summary>Each frame: the last step that the window shows (u for up, d for down, s to the side, - for none), and those that the system counted.</summary>
    [Theory]
    [InlineData("u1 -0", 1)]
    [InlineData("u4 -0", 4)]
    [InlineData("d-4 d-2", -6)]
    [InlineData("-1 u0", 1)]
    [InlineData("-2 u2 -0", 4)]
    [InlineData("-5 -0 u1", 1)]
    [InlineData("u0 u0", 2)]
    [InlineData("s0 s-3 s0", -3)]
    [InlineData("d3 d1", -2)]
    public void EveryStepOverTheWindowCountsOnce(string frames, float turned)
    {
        var wheel = new WheelEvents();

        Assert.Equal(turned, frames.Split(' ').Sum(frame => wheel.Follow(Step(frame[0]), float.Parse(frame[1..]))));

        static Vector2 Step(char shown) => shown switch
        {
            'u' => Vector2.UnitY,
            'd' => -Vector2.UnitY,
            's' => Vector2.UnitX,
            _ => Vector2.Zero,
        };
    }
}
