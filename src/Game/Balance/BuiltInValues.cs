using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Vostrel.Game;

/// <summary>The range of a number, or of every number in a list or record. Without one, numbers mustn't be negative.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
public sealed class WithinAttribute(double min, double max) : Attribute
{
    public double Min { get; } = min;
    public double Max { get; } = max;

    /// <summary>The index in the list from which this range holds.</summary>
    public int From { get; set; }

    public bool Allows(object number) =>
        Convert.ToDouble(number, CultureInfo.InvariantCulture) is var value && value >= Min && value <= Max;
}

/// <summary>Puts the built-in value back wherever a game-data document holds one that the game can't be played with.</summary>
public static class BuiltInValues
{
    private static readonly WithinAttribute[] NotNegative = [new(0, float.MaxValue)];

    /// <param name="builtIn">The same document as it ships with the game; it is read only when it is needed.</param>
    /// <returns>How many numbers were out of range.</returns>
    public static int Restore(object document, Func<object> builtIn) =>
        Replace(document, null, NotNegative) == 0 ? 0 : Replace(document, builtIn(), NotNegative);

    /// <returns>How many numbers are out of range. A place that the built-in record lacks stays as it is.</returns>
    private static int Replace(object record, object? builtIn, WithinAttribute[] ranges)
    {
        var count = 0;
        foreach (var field in record.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            var own = field.GetCustomAttributes<WithinAttribute>().OrderBy(range => range.From).ToArray();
            if (own.Length == 0)
                own = ranges;
            var (value, first) = (field.GetValue(record)!, builtIn == null ? null : field.GetValue(builtIn));
            if (value is IList list)
            {
                count += ReplaceIn(list, first as IList, own);
            }
            else if (IsNumber(value))
            {
                if (own[0].Allows(value))
                    continue;
                count++;
                if (first != null)
                    field.SetValue(record, first);
            }
            else if (value is not (string or Enum))
            {
                count += Replace(value, first, own);
            }
        }
        return count;
    }

    private static int ReplaceIn(IList list, IList? builtIn, WithinAttribute[] ranges)
    {
        var count = 0;
        for (var i = 0; i < list.Count; i++)
        {
            var first = i < builtIn?.Count ? builtIn[i] : null;
            if (!IsNumber(list[i]!))
            {
                count += Replace(list[i]!, first, ranges);
            }
            else if (!ranges.Last(range => range.From <= i).Allows(list[i]!))
            {
                count++;
                if (first != null)
                    list[i] = first;
            }
        }
        return count;
    }

    private static bool IsNumber(object value) => value is int or float or double;
}
