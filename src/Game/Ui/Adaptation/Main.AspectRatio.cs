using Vostrel.Engine;

namespace Vostrel.Game;

// Tells the parts of the interface when the window's aspect ratio has changed.
public sealed partial class Main
{
    /// <summary>Callbacks for a new aspect ratio, called in this order.</summary>
    public static List<Action> changedRatio = [];

    public void OnAspectRatioChanged()
    {
        foreach (var adapt in changedRatio.ToArray())
            adapt();
    }

    internal static void ClassifyScreen() => deviceAspectRatio = World.Current.Screen.Aspect switch
    {
        < 1.4f => _IPAD,
        < 1.6f => _IPHONE4S,
        _ => _IPHONE5,
    };

    private void FollowWindow()
    {
        if (aspectRatio == World.Screen.Aspect)
            return;
        aspectRatio = World.Screen.Aspect;
        OnAspectRatioChanged();
    }
}
