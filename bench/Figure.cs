namespace Vostrel.Bench;

/// <summary>One measurement and the bound that it has to keep.</summary>
internal readonly record struct Figure(string Name, double Value, string Unit, double Bound, bool HigherIsBetter = false)
{
    public bool IsMissed => HigherIsBetter ? Value < Bound : Value > Bound;

    public static implicit operator Figure((string Name, double Value, string Unit, double Bound, bool HigherIsBetter) figure) =>
        new(figure.Name, figure.Value, figure.Unit, figure.Bound, figure.HigherIsBetter);
}
