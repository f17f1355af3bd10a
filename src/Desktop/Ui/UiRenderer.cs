using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Desktop;

/// <summary>Draws the user interface over the world, at the window's own resolution.</summary>
public sealed class UiRenderer : IDisposable
{
    private const float RingDistance = 5, RingWidth = 3;

    private readonly World _world;
    private readonly Fonts _fonts = new();
    private readonly RasterCache _cache;
    private readonly UiBatch _batch = new();
    private readonly ImagePainter _images;
    private readonly TextPainter _texts;
    private bool _isHand;

    public UiRenderer(World world)
    {
        _world = world;
        _cache = new RasterCache(_fonts);
        _images = new ImagePainter(_batch, _cache);
        _texts = new TextPainter(_batch, _cache, _fonts);
        world.TextMeasurer = _fonts;
        world.Clipboard = new WindowClipboard();
    }

    public void Draw()
    {
        var screen = _world.Screen;
        var items = _world.Interface.Prepare();
        var unit = MathF.Min(screen.Width / Canvas.Reference.X, screen.Height / Canvas.Reference.Y);
        do
        {
            if (_cache.IsFull)
                _cache.ClearAtlas();
            _batch.Clear();
            foreach (ref readonly var item in items)
                Draw(item, unit);
        }
        while (_cache.IsFull && _cache.CanClearAtlas);
        DrawFocus(unit);
        ShowCursor();
        _cache.EndFrame();
        _batch.Draw(screen.Width, screen.Height);
    }

    public void MakeRoom() => _cache.MakeRoom();

    public void Dispose()
    {
        NativeWindow.SetCursor(isHand: false);
        _batch.Dispose();
        _cache.Dispose();
        _fonts.Dispose();
    }

    private void Draw(in InterfaceItem item, float unit)
    {
        if (item.Graphic == null || item.Object.Rect is not { } rect)
            return;
        // Skips what a list has scrolled out of view.
        var bounds = rect.WorldBounds;
        var slack = 200 * unit;
        if (bounds.X - slack > item.Clip.Z || bounds.Z + slack < item.Clip.X || bounds.Y - slack > item.Clip.W || bounds.W + slack < item.Clip.Y)
            return;

        if (item.Graphic is Image image)
            _images.Draw(image, rect, item, unit);
        else if (item.Graphic is Text text)
            _texts.Draw(text, rect, item, unit);
    }

    private void ShowCursor()
    {
        if (_world.Interface.IsPointerOverButton == _isHand)
            return;
        _isHand = !_isHand;
        NativeWindow.SetCursor(_isHand);
    }

    private void DrawFocus(float unit)
    {
        if (!_world.Interface.ShowsFocus || _world.Interface.Focused is not { Object.Rect: { } rect })
            return;
        var bounds = rect.WorldBounds;
        var distance = RingDistance * unit;
        _images.DrawFrame(
            new Vector2(bounds.X - distance, bounds.Y - distance),
            new Vector2(bounds.Z + distance, bounds.W + distance),
            MathF.Max(RingWidth * unit, 2),
            (Theme.CornerSize + RingDistance) * unit,
            Theme.Accent,
            new Vector4(0, 0, _world.Screen.Width, _world.Screen.Height));
    }

    /// <summary>A graphic's colour with its highlight (hovered or pressed) laid over it, faded along with its parents.</summary>
    internal static Color Shade(Color color, Color wash, float alpha)
    {
        if (wash.A > 0)
        {
            var total = wash.A + color.A * (1 - wash.A);
            color = Color.Lerp(color, wash, total <= 0 ? 0 : wash.A / total) with { A = total };
        }
        return color.WithAlpha(color.A * alpha);
    }
}
