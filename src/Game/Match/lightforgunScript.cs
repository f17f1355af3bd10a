using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Gives the lamps on the rifle the light of the map that is being played.</summary>
public sealed class lightforgunScript : Behaviour
{
    // The main lamp first, then those that fill the shadows.
    private static readonly (string Map, Color[] Colors)[] Lights =
    [
        ("DESERT_LEVEL", [Color.FromHex("ffe9c6"), Color.FromHex("f2c08e")]),
        ("SNOW_LEVEL", [Color.FromHex("dcebff"), Color.FromHex("9fc0ea")]),
        ("INDUSTRY_LEVEL", [Color.FromHex("f6f2d2"), Color.FromHex("c9cfa6")]),
        ("DOWNTOWN_LEVEL", [Color.FromHex("e6eeff"), Color.FromHex("a9bbdc")]),
        ("RUINS_LEVEL", [Color.FromHex("ffdcb8"), Color.FromHex("e59a6b")]),
    ];

    public PointLight[] gunlights = [];

    protected override void FirstFrame()
    {
        foreach (var (map, colors) in Lights)
        {
            if (World.Settings.GetInt(map) != 1)
                continue;
            for (var i = 0; i < gunlights.Length; i++)
                gunlights[i].Color = colors[Math.Min(i, colors.Length - 1)];
        }
    }
}
