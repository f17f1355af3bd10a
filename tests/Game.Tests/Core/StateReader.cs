using System.Collections;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

/// <summary>
/// Reads the whole state of the game and its world into one checksum for each field. Fields are matched by name, not by
/// order: one that is added, removed or moved leaves the checksums of all others as they are.
/// </summary>
internal sealed class StateReader
{
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    private const ulong Prime = 0x9E3779B97F4A7C15;

    /// <summary>Content, which never changes and is slow to read, values derived from others, and whatever differs between any two runs.</summary>
    private static readonly HashSet<string> LeftOut =
    [
        nameof(Mesh), nameof(Material), nameof(Sprite), nameof(AudioClip), nameof(AnimationClip), "Track", "MeshBvh", "WaypointGraph",
        "Localization.Texts", "Localization.TextsByLetters", "ParticleSystem._particles", "SceneObject._matrix", "SceneObject._rotation",
        "WebClient", "LiveClient", "LocalNotification", "DueScore", "LocalCipher", "World._reported",
        "InstallationId", "COrvikNetworkManager._run", "PlayerID", "ResultsDue", "encryptKey", "ivKey",
    ];

    private readonly Dictionary<string, int> _fields = [];
    private readonly Dictionary<Type, Action<StateReader, object>> _readers = [];
    private readonly Dictionary<Type, Action<StateReader, object>> _values = [];
    private readonly List<Action<StateReader>> _shared = [];
    private readonly HashSet<object> _seen = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<(object Item, ulong Place)> _open = new();
    private ulong[] _sums = new ulong[1024];
    private int _field;
    private ulong _owner;
    private ulong _place;

    public StateReader()
    {
        foreach (var type in typeof(Main).Assembly.GetTypes().Where(type => type.Namespace == typeof(Main).Namespace && !type.ContainsGenericParameters && !IsMade(type)))
        {
            var reader = Expression.Parameter(typeof(StateReader));
            var steps = type.GetFields(BindingFlags.Static | Own).Where(field => !field.IsLiteral && IsRead(field))
                .SelectMany(field => Read(reader, Expression.Field(null, field), field)).ToList();
            if (steps.Count > 0)
                _shared.Add(Expression.Lambda<Action<StateReader>>(Expression.Block(steps), reader).Compile());
        }
    }

    /// <summary>All fields met so far, in the order of their sums.</summary>
    public IReadOnlyCollection<string> Names => _fields.Keys;

    /// <summary>The name under which a stored setting is read.</summary>
    public static string NameOfStored(string key) => $"\"{key}\" in the settings";

    public static bool IsStored(string name) => name[0] == '"';

    /// <returns>A sum for each field, valid until the next reading.</returns>
    public ReadOnlySpan<ulong> Read(World world)
    {
        Array.Clear(_sums);
        _seen.Clear();
        _owner = 0;
        foreach (var read in _shared)
            read(this);
        Begin(FieldOf("World.Current"));
        Reference(world);
        while (_open.TryPop(out var next))
        {
            _owner = next.Item switch
            {
                SceneObject thing => Sum(thing.Name),
                Main => 0,
                Component { Object: { } of } => Sum(of.Name),
                _ => next.Place,
            };
            if (next.Item is StoredSettings settings)
                ReadStored(settings);
            else
                ReaderOf(next.Item.GetType())(this, next.Item);
        }
        return _sums.AsSpan(0, _fields.Count);
    }

    private void ReadStored(StoredSettings settings)
    {
        foreach (var (key, value) in settings.Values.Where(entry => !LeftOut.Contains(entry.Key)))
        {
            Begin(FieldOf(NameOfStored(key)));
            Reference(value);
        }
    }

    private int FieldOf(string name)
    {
        if (_fields.TryGetValue(name, out var field))
            return field;
        field = _fields.Count;
        _fields.Add(name, field);
        if (field == _sums.Length)
            Array.Resize(ref _sums, 2 * field);
        return field;
    }

    private void Begin(int field) => (_field, _place) = (field, _owner);

    private void Number(long value)
    {
        var mixed = ((ulong)value + (_place += Prime)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 31)) * 0x94D049BB133111EB;
        _sums[_field] += mixed ^ (mixed >> 29);
    }

    private void Text(string? value) => Number(value == null ? -1 : (long)Sum(value));

    private static ulong Sum(string text)
    {
        var sum = (ulong)text.Length;
        var letters = text.AsSpan();
        for (; letters.Length >= 4; letters = letters[4..])
            sum = (sum ^ Unsafe.ReadUnaligned<ulong>(ref Unsafe.As<char, byte>(ref MemoryMarshal.GetReference(letters)))) * Prime;
        foreach (var letter in letters)
            sum = (sum ^ letter) * Prime;
        return sum ^ (sum >> 32);
    }

    private void Reference(object? value)
    {
        switch (value)
        {
            // A destroyed object reads as absent.
            case null or SceneObject { IsAlive: false } or Component { IsAlive: false }:
                Number(-1);
                break;
            case string text:
                Text(text);
                break;
            case SceneObject thing:
                Text(thing.Name);
                Visit(thing, 0);
                break;
            case Component part:
                Text(part.Object?.Name);
                Visit(part, 0);
                break;
            default:
                ValueReaderOf(value.GetType())(this, value);
                break;
        }
    }

    private void Visit(object item, ulong place)
    {
        if (_seen.Add(item))
            _open.Push((item, place));
    }

    /// <summary>All items of a collection go into the checksum of the field that holds it.</summary>
    private void Items<T>(object collection, Action<StateReader, T> read)
    {
        var first = _place;
        var count = 0;
        if (collection is Array array)
        {
            // Longer ones are images, sounds and height maps.
            if (array.Length <= 5000)
            {
                foreach (var item in MemoryMarshal.CreateSpan(ref Unsafe.As<byte, T>(ref MemoryMarshal.GetArrayDataReference(array)), array.Length))
                    Item(item);
            }
            count = array.Length;
        }
        else if (collection is List<T> list)
        {
            foreach (var item in CollectionsMarshal.AsSpan(list))
                Item(item);
        }
        else
        {
            foreach (var item in (IEnumerable<T>)collection)
                Item(item);
        }
        Number(count);

        void Item(T item)
        {
            _place = first + (ulong)++count * 0xD6E8FEB86659FD93;
            read(this, item);
        }
    }

    private Action<StateReader, object> ReaderOf(Type type) =>
        _readers.TryGetValue(type, out var reader) ? reader : _readers[type] = MakeReader(type);

    /// <summary>Reads an object, each field into a checksum of its own.</summary>
    private Action<StateReader, object> MakeReader(Type type)
    {
        var reader = Expression.Parameter(typeof(StateReader));
        var item = Expression.Parameter(typeof(object));
        var steps = FieldsOf(type).SelectMany(field => Read(reader, Expression.Field(Expression.Convert(item, field.DeclaringType!), field), field));
        return Expression.Lambda<Action<StateReader, object>>(Expression.Block(steps.Append(Expression.Empty())), reader, item).Compile();
    }

    private IEnumerable<Expression> Read(Expression reader, Expression value, FieldInfo field)
    {
        var steps = Values(reader, value, field.FieldType).ToList();
        if (steps.Count > 0)
            steps.Insert(0, Expression.Call(reader, nameof(Begin), null, Expression.Constant(FieldOf(NameOf(field)))));
        return steps;
    }

    /// <summary>Reads a value with everything in it.</summary>
    private static IEnumerable<Expression> Values(Expression reader, Expression value, Type type)
    {
        if (type.IsPointer || type.IsByRefLike || type == typeof(nint) || type == typeof(nuint) || typeof(Delegate).IsAssignableFrom(type))
            return [];
        if (type == typeof(string))
            return [Expression.Call(reader, nameof(Text), null, value)];
        if (!type.IsValueType)
            return [Expression.Call(reader, nameof(Reference), null, value)];
        if (type == typeof(bool))
            return [Expression.Call(reader, nameof(Number), null, Expression.Condition(value, Expression.Constant(1L), Expression.Constant(0L)))];
        if (type == typeof(float))
            return [Expression.Call(reader, nameof(Number), null, Expression.Convert(Expression.Call(typeof(BitConverter), nameof(BitConverter.SingleToInt32Bits), null, value), typeof(long)))];
        if (type == typeof(double))
            return [Expression.Call(reader, nameof(Number), null, Expression.Call(typeof(BitConverter), nameof(BitConverter.DoubleToInt64Bits), null, value))];
        if (type.IsPrimitive || type.IsEnum)
            return [Expression.Call(reader, nameof(Number), null, Expression.Convert(value, typeof(long)))];
        return type == typeof(CancellationToken) || type == typeof(GCHandle)
            ? []
            : FieldsOf(type).SelectMany(field => Values(reader, Expression.Field(value, field), field.FieldType));
    }

    private Action<StateReader, object> ValueReaderOf(Type type) =>
        _values.TryGetValue(type, out var reader) ? reader : _values[type] = MakeValueReader(type);

    /// <summary>Reads whatever a reference points to.</summary>
    private static Action<StateReader, object> MakeValueReader(Type type)
    {
        var reader = Expression.Parameter(typeof(StateReader));
        var item = Expression.Parameter(typeof(object));
        if (type.IsValueType)
            return Expression.Lambda<Action<StateReader, object>>(Expression.Block(Values(reader, Expression.Unbox(item, type), type).Append(Expression.Empty())), reader, item).Compile();
        if (typeof(IEnumerable).IsAssignableFrom(type) && !IsMade(type) && ElementOf(type) is { } element)
        {
            var each = Expression.Parameter(element);
            var read = Expression.Lambda(Expression.Block(Values(reader, each, element).Append(Expression.Empty())), reader, each).Compile();
            return Expression.Lambda<Action<StateReader, object>>(Expression.Call(reader, nameof(Items), [element], item, Expression.Constant(read)), reader, item).Compile();
        }
        if (typeof(Delegate).IsAssignableFrom(type) || type.IsAssignableTo(typeof(MemberInfo)) || IsMade(type) || LeftOut.Contains(type.Name))
            return (_, _) => { };
        if (type.Assembly != typeof(Main).Assembly && type.Assembly != typeof(World).Assembly && type != typeof(Random) && type.DeclaringType != typeof(Random))
            return (_, _) => { };
        return (me, value) =>
        {
            var place = me._place - me._owner;
            me.Number(1);
            me.Visit(value, place);
        };
    }

    private static Type? ElementOf(Type type) => type.IsArray
        ? type.GetElementType()
        : type.GetInterfaces().FirstOrDefault(face => face.IsGenericType && face.GetGenericTypeDefinition() == typeof(IEnumerable<>))?.GetGenericArguments()[0];

    private static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        for (var owner = type; owner != null && owner != typeof(object) && owner != typeof(ValueType); owner = owner.BaseType)
        {
            foreach (var field in owner.GetFields(BindingFlags.Instance | Own).Where(IsRead))
                yield return field;
        }
    }

    private static bool IsRead(FieldInfo field) => !LeftOut.Contains($"{field.DeclaringType!.Name}.{field.Name}");

    /// <summary>A backing field is named after its property. What <see cref="Main"/> exposes as its own has Main's name for it.</summary>
    private static string NameOf(FieldInfo field)
    {
        var name = field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
        var isOfMain = !field.DeclaringType!.IsAssignableTo(typeof(Component))
            && typeof(Main).GetProperty(name, BindingFlags.Static | BindingFlags.Instance | Own) is { PropertyType.IsByRef: true };
        return $"{(isOfMain ? nameof(Main) : field.DeclaringType.Name)}.{name}";
    }

    /// <summary>Whether the compiler generated it.</summary>
    private static bool IsMade(Type type) => type.IsDefined(typeof(CompilerGeneratedAttribute)) || type.DeclaringType is { } owner && IsMade(owner);
}
