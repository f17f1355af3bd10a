using System.Reflection;
using System.Runtime.Loader;

namespace Vostrel.Game.Tests;

/// <summary>
/// Another game in this process, with its own copy of the code and of all static fields, as if it ran in another window.
/// Lambdas passed to it run in that copy, so that "Main" means its own manager there. They can't capture variables: pass
/// those as the argument. Arguments and answers have to be of .NET's own types.
/// </summary>
public sealed class SeparateGame : AssemblyLoadContext, IDisposable
{
    private static readonly string?[] Copied =
        [.. new[] { typeof(Engine.World), typeof(Main), typeof(SeparateGame) }.Select(type => type.Assembly.GetName().Name)];

    private readonly object _run;

    private SeparateGame(Delegate launch, object? argument) : base(isCollectible: true) => _run = Call(launch, argument)!;

    public static SeparateGame Start<T>(Func<T, GameRun> launch, T argument) => new(launch, argument);

    public void Do(Action<GameRun> action) => Call(action, _run);

    public void Do<T>(Action<GameRun, T> action, T argument) => Call(action, _run, argument);

    public T Ask<T>(Func<GameRun, T> question) => (T)Call(question, _run)!;

    public void Dispose()
    {
        Do(run => run.Dispose());
        Unload();
    }

    protected override Assembly? Load(AssemblyName name) =>
        Copied.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, $"{name.Name}.dll")) : null;

    private object? Call(Delegate action, params object?[] arguments)
    {
        var code = LoadFromAssemblyName(typeof(SeparateGame).Assembly.GetName()).ManifestModule.ResolveMethod(action.Method.MetadataToken)!;
        if (action.Target?.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public).Length > 0)
            throw new ArgumentException("Another game can't see the variables of this one; hand them over.", nameof(action));
        var holder = code.IsStatic ? null : Activator.CreateInstance(code.DeclaringType!);
        return code.Invoke(holder, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }
}
