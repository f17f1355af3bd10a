using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The accessories: medals on their ribbons.</summary>
internal static class Medals
{
    private const float Width = 160, Height = 220;
    private static readonly Vector2 Middle = new(Width / 2, 145);

    public static readonly Sprite Scout = new(Width, Height, () =>
    {
        var medal = Hang(Tone.Silver, new Tone("0f3a2c", "2f7d5c", "a6e3c4"), "1d3140");
        medal.Add(Tone.Silver, RaisedShape.Star(Middle, 40));
        return medal.Layers;
    });

    /// <summary>The higher of the two: a crosshair in a ring.</summary>
    public static readonly Sprite Spotter = new(Width, Height, () =>
    {
        var medal = Hang(Tone.Gold, new Tone("5a0d12", "b3262e", "ffb3a6"), "40170f");
        medal.Field(RaisedShape.Circle(Middle, 36), 8, Tone.Gold, Color.FromHex("1b0d08"));
        for (var i = 0; i < 4; i++)
            medal.Add(Tone.Gold, RaisedShape.Bar(Middle + RaisedShape.Direction(i * 90) * 10, Middle + RaisedShape.Direction(i * 90) * 46, 8));
        return medal.Layers;
    });

    private static StruckEmblem Hang(Tone metal, Tone ribbon, string ground)
    {
        var medal = new StruckEmblem();
        medal.Add(ribbon, RaisedShape.Plate(3, new(46, 18), new(114, 18), new(114, 76), new(80, 98), new(46, 76)));
        medal.Add(metal, RaisedShape.Bar(new(80, 24), new(80, 92), 14), RaisedShape.Bar(new(38, 16), new(122, 16), 16));
        medal.Field(RaisedShape.Circle(Middle, 62), 14, metal, Color.FromHex(ground));
        return medal;
    }
}
