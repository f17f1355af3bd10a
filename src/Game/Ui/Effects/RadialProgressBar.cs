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
        if (currentValue < Full)
            currentValue += speed * Time.Delta;
        Show();
    }

    /// <summary>Shows a new value at once. A ring that has just appeared would otherwise show its last one for a frame.</summary>
    public void Show()
    {
        var fills = currentValue < Full;
        LoadingText.SetActive(fills);
        LoadingBar.FillAmount = currentValue / Full;
        // The text is written only when it changes, so that not every frame allocates one.
        if (_shown == (int)currentValue)
            return;
        _shown = (int)currentValue;
        ProgressIndicator.Value = fills ? Numbers.Percent(_shown) : "Done";
    }
}
