namespace Vostrel.Bench;

/// <summary>One measurement and the bound that it has to keep.</summary>
internal readonly record struct Measurement(string Name, double Value, string Unit, double Bound, bool HigherIsBetter = false)
{
    public bool IsMissed => HigherIsBetter ? Value < Bound : Value > Bound;
}
