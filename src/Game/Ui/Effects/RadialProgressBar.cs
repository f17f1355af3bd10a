using System.Globalization;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A ring that fills with time alone, for waits whose end nobody knows.</summary>
public sealed class RadialProgressBar : Behaviour
{
    private const float Full = 100;

    /// <summary>Shown while the ring fills.</summary>
    public SceneObject LoadingText = null!;
    public Text ProgressIndicator = null!;
    public Image LoadingBar = null!;

    /// <summary>Points of a hundred a second.</summary>
    public float speed;
    public float currentValue;

    protected override void Frame()
    {
        var fills = currentValue < Full;
        if (fills)
            currentValue += speed * Time.Delta;
        LoadingText.SetActive(fills);
        ProgressIndicator.Value = fills ? string.Create(CultureInfo.InvariantCulture, $"{(int)currentValue}%") : "Done";
        LoadingBar.FillAmount = currentValue / Full;
    }
}
