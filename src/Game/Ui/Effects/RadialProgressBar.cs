using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A progress ring with its percentage. From the value that it was last given, it fills on by itself.</summary>
public sealed class RadialProgressBar : Behaviour
{
    private const float Full = 100;

    /// <summary>Shown while the ring fills.</summary>
    public SceneObject LoadingText = null!;
    public Text ProgressIndicator = null!;
    public Image LoadingBar = null!;

    /// <summary>Percent per second.</summary>
    public float speed;
    public float currentValue;

    private int _shown = -1;

    protected override void Frame()
    {
        var fills = currentValue < Full;
        if (fills)
            currentValue += speed * Time.Delta;
        LoadingText.SetActive(fills);
        LoadingBar.FillAmount = currentValue / Full;
        // The text is written only when it changes, so that not every frame allocates one.
        if (_shown == (int)currentValue)
            return;
        _shown = (int)currentValue;
        ProgressIndicator.Value = fills ? Numbers.Percent(_shown) : "Done";
    }
}
