using Vostrel.Game;

namespace Vostrel.Bench;

/// <summary>A simulated player's skill: how soon they find the opponent, and how well they aim.</summary>
/// <param name="Search">Median seconds until the opponent is found and seen through the scope.</param>
/// <param name="Spread">Standard deviation of the logarithm of those seconds.</param>
/// <param name="Aim">Seconds of aiming before each shot.</param>
/// <param name="Hold">Metres of aiming error for each degree of the scope's field of view.</param>
/// <param name="Timing">Seconds by which a shot misses the right moment of the sway.</param>
internal sealed record PlayerSkill(string Name, double Search, double Spread, double Aim, double Hold, double Timing)
{
    /// <summary>Radians a second at which the scope sways.</summary>
    private const double SwaySpeed = 2.5;

    // The soldier's hitboxes, in metres from the middle of the head.
    private const double HeadRadius = 0.14, Shoulders = -0.2, Hips = -0.8, Feet = -1.65;
    private const double TorsoHalfWidth = 0.18, ArmsHalfWidth = 0.3;

    public static readonly PlayerSkill Good = new("good", Search: 13, Spread: 0.4, Aim: 3, Hold: 0.025, Timing: 0.1);
    public static readonly PlayerSkill Average = new("average", Search: 19, Spread: 0.5, Aim: 4, Hold: 0.05, Timing: 0.2);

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
