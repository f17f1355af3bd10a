using System.Collections;
using System.Reflection;

namespace Vostrel.Engine;

/// <summary>Points the fields of copied components at the copies of what they pointed at before.</summary>
internal static class Cloner
{
    private static readonly Dictionary<Type, FieldInfo[]> Fields = [];

    public static void Rewire(Dictionary<object, object> copies)
    {
        foreach (var copy in copies.Values)
        {
            if (copy is not Component component)
                continue;
            foreach (var field in FieldsOf(component.GetType()))
            {
                if (field.GetValue(component) is { } value)
                    field.SetValue(component, Translate(value, copies));
            }
        }
    }

    private static object Translate(object value, Dictionary<object, object> copies)
    {
        if (copies.TryGetValue(value, out var copy))
            return copy;
        if (value is Array array)
        {
            var twin = (Array)array.Clone();
            if (twin.Rank == 1 && !twin.GetType().GetElementType()!.IsValueType)
                TranslateItems(twin, copies);
            return twin;
        }
        if (value is IList list && value.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            var twin = (IList)Activator.CreateInstance(type, value)!;
            TranslateItems(twin, copies);
            return twin;
        }
        return value;
    }

    private static void TranslateItems(IList items, Dictionary<object, object> copies)
    {
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is { } item && copies.TryGetValue(item, out var copy))
                items[i] = copy;
        }
    }

    private static FieldInfo[] FieldsOf(Type type)
    {
        if (Fields.TryGetValue(type, out var known))
            return known;

        var found = new List<FieldInfo>();
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
        {
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var kind = field.FieldType;
                if (kind.IsValueType || kind == typeof(string) || typeof(Delegate).IsAssignableFrom(kind))
                    continue;
                found.Add(field);
            }
        }
        return Fields[type] = [.. found];
    }
}
