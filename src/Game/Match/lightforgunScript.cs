using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Gives the lights on the rifle the colours of the map that is being played.</summary>
public sealed class lightforgunScript : Behaviour
{
    public PointLight[] gunlights = [];

    protected override void FirstFrame()
    {
        var colors = Levels.Of(Main.instance.GetLevelEnvironmentId()).GunLights;
        for (var i = 0; i < gunlights.Length && colors.Length > 0; i++)
            gunlights[i].Color = colors[Math.Min(i, colors.Length - 1)];
    }
}
