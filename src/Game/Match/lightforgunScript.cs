using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Gives the lights on the rifle the colours of the map that is being played.</summary>
public sealed class lightforgunScript : Behaviour
{
    public PointLight[] gunlights = [];

    protected override void FirstFrame()
    {
        foreach (var level in Levels.All)
        {
            if (level.GunLights is not [.., var last] colors || World.Settings.GetInt(level.Key) != 1)
                continue;
            for (var i = 0; i < gunlights.Length; i++)
                gunlights[i].Color = i < colors.Length ? colors[i] : last;
        }
    }
}
