using Vostrel.Game;

namespace Vostrel.Bench;

/// <summary>A simulated player's skill: how soon he finds the opponent, and how well he aims.</summary>
/// <param name="Search">Median seconds until he has found the opponent and looks through the scope.</param>
/// <param name="Spread">Standard deviation of the logarithm of those seconds.</param>
/// <param name="Aim">Seconds from there, or from the shot before, until he fires.</param>
/// <param name="Hold">Metres by which he misses his mark through a scope of one degree.</param>
/// <param name="Timing">Seconds by which he misses the right moment of the sway.</param>
internal sealed record Hand(string Name, double Search, double Spread, double Aim, double Hold, double Timing)
{
    /// <summary>Radians a second at which the scope sways.</summary>
    private const double SwaySpeed = 2.5;

    // The soldier's hitboxes, in metres from the middle of his head.
    private const double HeadRadius = 0.14, Shoulders = -0.2, Hips = -0.8, Feet = -1.65;
    private const double TorsoHalfWidth = 0.18, ArmsHalfWidth = 0.3;

    public static readonly Hand Good = new("good", Search: 13, Spread: 0.4, Aim: 3, Hold: 0.025, Timing: 0.1);
    public static readonly Hand Average = new("average", Search: 19, Spread: 0.5, Aim: 4, Hold: 0.05, Timing: 0.2);

    public double Find(Random dice) => Search * Math.Exp(Spread * Gaussian(dice));

    /// <returns>What a shot aimed at the head hits; null for a miss.</returns>
    public BodyArea? Shoot(Random dice, float sway, float fieldOfView)
    {
        var error = Math.Sqrt(Math.Pow(Hold * fieldOfView, 2) + Math.Pow(sway * SwaySpeed * Timing, 2));
        var (x, y) = (Math.Abs(error * Gaussian(dice)), error * Gaussian(dice));
        if (x * x + y * y < HeadRadius * HeadRadius)
            return BodyArea.Head;
        if (y > Shoulders || y < Feet || x > ArmsHalfWidth)
            return null;
        return y > Hips && x < TorsoHalfWidth ? BodyArea.Torso : BodyArea.Limbs;
    }

    private static double Gaussian(Random dice) => Math.Sqrt(-2 * Math.Log(1 - dice.NextDouble())) * Math.Cos(2 * Math.PI * dice.NextDouble());
}
