namespace Vostrel.Desktop.Tests;

/// <summary>A test that opens a window. Where nothing can show one it is skipped, but never in continuous integration.</summary>
public sealed class WindowTheoryAttribute : TheoryAttribute
{
    public WindowTheoryAttribute() =>
        Skip = VirtualDisplay.IsPossible || Environment.GetEnvironmentVariable("CI") == "true" ? null : "Needs a display, or Xvfb to make one.";
}
