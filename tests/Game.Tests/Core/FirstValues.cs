using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vostrel.Game.Tests;

/// <summary>What the game's static fields hold in a new process. Content is left out: it is expensive to make, and always the same.</summary>
internal static class FirstValues
{
    private static readonly (FieldInfo Field, object? Value)[] All =
    [
        .. from type in typeof(Main).Assembly.GetTypes()
           where type.Namespace == typeof(Main).Namespace && !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))
           from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           where !field.IsLiteral && (!field.IsInitOnly || IsOpen(field.GetValue(null)))
           select (field, Copy(field.GetValue(null))),
    ];

    public static void Restore()
    {
        foreach (var (field, value) in All)
        {
            if (field.IsInitOnly)
                Refill(field.GetValue(null)!, value!);
            else
                field.SetValue(null, Copy(value));
        }
    }

    /// <summary>A collection whose content can change although its field can't.</summary>
    private static bool IsOpen(object? value) => value is Array or IDictionary { IsReadOnly: false } or IList { IsReadOnly: false };

    private static object? Copy(object? value) => value switch
    {
        Array array => array.Clone(),
        IDictionary or IList when IsOpen(value) => Activator.CreateInstance(value.GetType(), value),
        MatchState => new MatchState(),
        _ => value,
    };

    private static void Refill(object collection, object first)
    {
        switch (collection)
        {
            case Array array:
                Array.Copy((Array)first, array, array.Length);
                break;
            case IDictionary table:
                table.Clear();
                foreach (DictionaryEntry entry in (IDictionary)first)
                    table.Add(entry.Key, entry.Value);
                break;
            case IList list:
                list.Clear();
                foreach (var item in (IList)first)
                    list.Add(item);
                break;
        }
    }
}
