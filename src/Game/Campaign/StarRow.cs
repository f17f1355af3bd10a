using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The three stars of a mission in a row.</summary>
internal sealed class StarRow : Component
{
    private Image[] _stars = [];

    public static StarRow Add(SceneObject row, float size)
    {
        var line = Ui.Row(row, 4, "Stars").Sized((size + 4) * MissionStars.Terms.Length, size);
        return line.Object.Add<StarRow>(stars => stars._stars =
            [.. MissionStars.Terms.Select(_ => PageKit.Picture(line.Object, MissionSigns.Star, size))]);
    }

    /// <param name="earned">By star; each has its place.</param>
    public void Show(bool[] earned)
    {
        for (var i = 0; i < _stars.Length; i++)
            _stars[i].Color = earned[i] ? Theme.Accent : Theme.Ink.WithAlpha(0.18f);
    }
}
