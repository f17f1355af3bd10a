namespace Vostrel.Desktop.Tests;

/// <summary>A test that opens a window. Where nothing can show one it is skipped, but never in continuous integration.</summary>
public sealed class WindowTheoryAttribute : TheoryAttribute
{
    public WindowTheoryAttribute()
    {
        // The console shows a skipped test's name but not the reason, so the reason is its name.
        if (!VirtualDisplay.IsPossible && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("CI")))
            Skip = DisplayName = "Screenshots of the scenes need a display, or Xvfb to make one";
    }
}
