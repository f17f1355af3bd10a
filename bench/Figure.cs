namespace Vostrel.Bench;

/// <summary>One measured speed and the bound that it has to keep.</summary>
internal readonly record struct Figure(string Name, double Value, string Unit, double Bound, bool HigherIsBetter = false)
{
    public bool IsMissed => HigherIsBetter ? Value < Bound : Value > Bound;

    /// <summary>Seconds that all processors have worked for this process. Unlike a clock, it leaves out what others do meanwhile.</summary>
    public static double Worked => Environment.CpuUsage.TotalTime.TotalSeconds;

    public static implicit operator Figure((string Name, double Value, string Unit, double Bound, bool HigherIsBetter) figure) =>
        new(figure.Name, figure.Value, figure.Unit, figure.Bound, figure.HigherIsBetter);
}
