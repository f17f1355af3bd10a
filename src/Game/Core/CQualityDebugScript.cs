using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Shows the machine's figures and what the game makes of them. No scene has it.</summary>
public sealed class CQualityDebugScript : Behaviour
{
    public Text? procCount;
    public Text? MemSize;
    public Text? GFXMemSize;
    public Text? GFXShader;
    public Text? AndroidVersion;
    public Text? DeviceStatus;
    public Text? Android10Above;
    public Text? Condition;

    public int GetAndoridVersion() => World.Device.PlatformLevel ?? -1;

    protected override void FirstFrame()
    {
        var device = World.Device;
        Show(procCount, device.Processors);
        Show(MemSize, device.MemoryMegabytes);
        Show(GFXMemSize, device.GraphicsMegabytes);
        Show(GFXShader, device.ShaderLevel);
        Show(AndroidVersion, GetAndoridVersion());
        Show(DeviceStatus, Main.getDeviceSetting());
        Show(Android10Above, Main.isAndroidDevice10AndAbove());
        Show(Condition, GetCondition());
    }

    private static string GetCondition() => (Main.isAndroidDevice10AndAbove(), Main.getDeviceSetting()) switch
    {
        (true, 2) => "VERY HIGH END 10+",
        (true, _) => "HIGH END 10+",
        (false, 0) => "LOW END",
        (false, 1) => "MED END ",
        _ => "HIGH END",
    };

    private static void Show(Text? text, object value)
    {
        if (text.Alive() is { } label)
            label.Value = value.ToString()!;
    }
}
