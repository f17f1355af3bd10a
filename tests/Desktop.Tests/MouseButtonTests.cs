using Vostrel.Engine;

namespace Vostrel.Desktop.Tests;

public sealed class MouseButtonTests
{
    /// <summary>
    /// Each frame: the button's state (D for down, U for up, in lower case while a press only brings the window to the
    /// front), and the presses that the system counted.
    /// </summary>
    [Theory]
    [InlineData("D1 D0 U0", 1)]
    [InlineData("U1 D0 U0", 1)]
    [InlineData("D0 D1 U0", 1)]
    [InlineData("D0 D0 U0 D0 U0", 2)]
    [InlineData("U1 U0", 1)]
    [InlineData("U3 U0", 3)]
    [InlineData("D2 D0 U0", 2)]
    [InlineData("D1 D1 D0 U0", 2)]
    [InlineData("d1 D0 U0", 0)]
    [InlineData("d0 D1 U0", 0)]
    [InlineData("u1 U0", 0)]
    [InlineData("d1 U0 D1 U0", 1)]
    public void EveryPressCountsOnce(string frames, int presses)
    {
        using var world = new World(seed: 1);
        var button = new MouseButtonEvents(world.Input, 0);
        var seen = 0;
        foreach (var frame in $"{frames} U0 U0 U0 U0 U0 U0".Split(' '))
        {
            button.Follow(frame[0] is 'D' or 'd', frame[1] - '0', isOurs: true, onlyBringsBack: char.IsLower(frame[0]));
            seen += world.Input.IsButtonDown(0) ? 1 : 0;
            world.Step(0.016f);
        }

        Assert.Equal(presses, seen);
        Assert.False(world.Input.IsButtonHeld(0));
    }
}
