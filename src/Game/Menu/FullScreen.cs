using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The player's choice between a window and the whole monitor, which F11 changes at any time.</summary>
public sealed class FullScreen : Behaviour
{
    private const string Key = "FullScreen";

    public static bool IsOn
    {
        get => World.Current.Screen.WantsFullscreen;
        set
        {
            World.Current.Screen.WantsFullscreen = value;
            Stored.SetBool(Key, value);
        }
    }

    /// <summary>Applies the stored choice, once in a run.</summary>
    public static void Build()
    {
        if (World.Current.FindNamed(Key) == null)
            new SceneObject(Key).Add<FullScreen>();
    }

    protected override void Created()
    {
        Object.KeepAcrossScenes();
        World.Screen.WantsFullscreen = Stored.GetBool(Key);
    }

    protected override void Frame()
    {
        if (World.Input.IsPressed(Engine.Key.F11))
            IsOn = !IsOn;
    }
}
