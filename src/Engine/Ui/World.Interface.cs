namespace Vostrel.Engine;

// What the world holds for the user interface.
public sealed partial class World
{
    private UserInterface? _interface;

    /// <summary>All running canvases; drawn from the lowest order to the highest.</summary>
    public List<Canvas> Canvases { get; } = [];

    public List<SceneViewport> SceneViewports { get; } = [];

    /// <summary>Pointer, keyboard focus and what is to be drawn.</summary>
    public UserInterface Interface => _interface ??= new UserInterface(this);

    /// <summary>Measures text: only roughly, until the renderer sets an exact one.</summary>
    public ITextMeasurer TextMeasurer { get; set; } = new RoughMeasurer();

    public IClipboard Clipboard { get; set; } = new OwnClipboard();

    internal List<Layout> Layouts { get; } = [];
    internal List<Text> Texts { get; } = [];

    private void StepInterface() => Interface.Step();
}
