namespace Vostrel.Game;

/// <summary>A rifle's recoil, as seen through its scope.</summary>
/// <param name="Up">How far the view is thrown up, as a share of its height.</param>
/// <param name="Aside">The same to the right.</param>
/// <param name="Roll">In degrees, to the right.</param>
/// <param name="Swell">How much larger than at rest the scope's tube is drawn, as a fraction of its normal size.</param>
/// <param name="Seconds">Until everything is at rest again.</param>
internal readonly record struct Recoil(float Up, float Aside, float Roll, float Swell, float Seconds)
{
    private const float Rise = 0.035f;

    /// <returns>1 at the peak; a little below 0 while the shoulder pushes back; 0 at rest.</returns>
    public float At(float time)
    {
        if (time <= 0 || time >= Seconds)
            return 0;
        if (time < Rise)
            return MathF.Sin(time / Rise * MathF.PI / 2);
        var way = (time - Rise) / (Seconds - Rise);
        return (1 - way) * (1 - way) * MathF.Cos(way * MathF.PI * 0.8f);
    }
}
