using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>Icons of what the store sells, for each pack from the smallest to the largest.</summary>
internal static class Goods
{
    public const float Width = 160, Height = 124;

    public static readonly Sprite[] Coins =
    [
        Draw(art => art.Coin(77, 62, 38)),
        Draw(art =>
        {
            art.Coins(52, 76, 25);
            art.Coins(110, 80, 25);
            art.Coins(82, 92, 25, 2);
            art.Coin(82, 46, 24);
        }),
        Draw(art =>
        {
            art.Coins(104, 72, 25, 4);
            art.Coins(52, 78, 25, 7);
            art.Coins(92, 100, 25, 2);
        }),
        Draw(art =>
        {
            art.Bag(80, 116, 1.25f);
            art.Coins(30, 104, 18, 2);
            art.Coins(132, 106, 18);
        }),
        Draw(art => art.Crate(80, 118, 120, () => art.CoinHeap(80, 72, 17, 3, 4))),
        Draw(art =>
        {
            art.Crate(88, 108, 120, () => art.CoinHeap(88, 62, 17, 2, 3, 4, 4));
            art.Bag(32, 120, 0.7f);
            art.Coins(104, 111, 15, 3);
            art.Coins(136, 113, 15);
        }),
    ];

    public static readonly Sprite[] Gold =
    [
        Draw(art => art.Bar(80, 82, 88)),
        Draw(art => art.Bars(80, 92, 68, 2)),
        Draw(art => art.Bars(80, 104, 50, 3)),
        Draw(art => art.Bars(80, 114, 38, 4)),
        Draw(art => art.Crate(80, 118, 120, () =>
        {
            art.Bars(80, 74, 34, 3);
            art.Bars(80, 88, 48, 2);
        })),
        Draw(art =>
        {
            art.Crate(88, 106, 120, () =>
            {
                art.Bars(88, 56, 34, 3);
                art.Bars(88, 70, 34, 3);
            });
            art.Bars(46, 122, 30, 3);
        }),
    ];

    public static readonly Sprite[] Pills =
    [
        Draw(art =>
        {
            art.Capsule(58, 54, 62, -50);
            art.Capsule(104, 74, 62, 20);
        }),
        Draw(art =>
        {
            art.Blister(90, 42);
            art.Blister(70, 82);
        }),
        Draw(art =>
        {
            art.Bottle(70, 116, 1.1f);
            art.Capsule(122, 106, 36, -20);
        }),
        Draw(art =>
        {
            art.Bottle(112, 104, 0.95f);
            art.Bottle(56, 116, 1.1f);
        }),
        Draw(art => art.Crate(80, 118, 120, () =>
        {
            for (var i = 0; i < 3; i++)
                art.Bottle(46 + 34 * i, 98, 0.62f);
        })),
        Draw(art =>
        {
            art.Crate(88, 108, 120, () =>
            {
                for (var i = 0; i < 7; i++)
                    art.Bottle(i < 4 ? 52 + 24 * i : 64 + 24 * (i - 4), i < 4 ? 78 : 88, 0.52f);
            });
            art.Bottle(26, 120, 0.72f);
            art.Capsule(116, 114, 26, -10);
        }),
    ];

    /// <summary>For the refill that is free, and for the one that is bought.</summary>
    public static readonly Sprite[] Energy =
    [
        Draw(art => Charge(art, 80, 114)),
        Draw(art =>
        {
            Charge(art, 38, 106);
            Charge(art, 122, 106);
            Charge(art, 80, 118);
        }),
    ];

    public static readonly Sprite[] Thermal =
    [
        Draw(art => Sight(art, 80, 114)),
        Draw(art =>
        {
            Sight(art, 108, 106);
            Sight(art, 52, 118);
        }),
    ];

    private static void Charge(GoodsArt art, float x, float y) => art.Battery(x, y, "ffb040", "a9510c", GoodsArt.Bolt);

    private static void Sight(GoodsArt art, float x, float y) => art.Battery(x, y, "7d9cc0", "22344c", GoodsArt.Eye);

    private static Sprite Draw(Action<GoodsArt> draw) => new(Width, Height, () =>
    {
        var art = new GoodsArt();
        draw(art);
        return art.Layers;
    });
}
