using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>The maps at a glance: the light and the landmarks of each.</summary>
public static class MapThumbnails
{
    public static Sprite Desert { get; } = Draw(DrawDesert);
    public static Sprite Snow { get; } = Draw(DrawSnow);
    public static Sprite Industry { get; } = Draw(DrawIndustry);
    public static Sprite Ruins { get; } = Draw(DrawRuins);
    public static Sprite Downtown { get; } = Draw(DrawDowntown);

    /// <summary>The desert as the sun goes down, for the intro: the title stands in its sky.</summary>
    public static Sprite Dusk { get; } = Draw(DrawDusk);

    private static Sprite Draw(Func<Scenery> draw) => new(Scenery.Width, Scenery.Height, () => draw().Layers);

    /// <summary>The sun behind a natural arch between red mesas; a radio telescope and a crashed freighter.</summary>
    private static Scenery DrawDesert()
    {
        var scenery = new Scenery("BFA98C", "FBE3B6", 540);
        scenery.Glow("FFF8E6", 620, 440, 320);
        scenery.Distance = 0.62f;
        scenery.Mesa(310, 600, 210, 370);
        scenery.Mesa(960, 600, 170, 350);
        scenery.Mesa(1230, 600, 190, 420);
        scenery.Distance = 0.12f;
        scenery.Mesa(1460, 638, 560, 370);
        scenery.Mesa(1100, 638, 300, 190);
        scenery.Mesa(90, 638, 460, 310);
        scenery.Mesa(480, 638, 100, 240);
        scenery.Mesa(760, 638, 110, 240);
        scenery.Mesa(620, 424, 420, 90);

        scenery.Distance = 0;
        scenery.Land("EBC393", 616, 12);
        scenery.Telescope(290, 660);
        scenery.Land("DBA670", 700, 16);
        scenery.Freighter(770, 664);
        scenery.Cactus(1490, 742);
        return scenery;
    }

    private static Scenery DrawDusk()
    {
        const string Shade = "2A1B1E";
        var scenery = new Scenery("0C141F", "B9744C", 760);
        scenery.Glow("FFC98A", 1110, 740, 520);
        scenery.Distance = 0.6f;
        Rock(470, 300, 130);
        Rock(1230, 240, 90);
        Rock(760, 120, 76);
        scenery.Distance = 0.25f;
        Rock(190, 330, 190);
        scenery.Distance = 0;
        Rock(1440, 480, 250);
        AddSniper(1350, 570);
        scenery.Land(Shade, 812, 10);
        return scenery;

        void Rock(float middle, float width, float height)
        {
            const float Foot = 820;
            var (half, ledge, top) = (width / 2, Foot - 0.45f * height, Foot - height);
            scenery.Shape(Shade, new(middle - half, Foot), new(middle - 0.86f * half, ledge), new(middle - 0.76f * half, ledge), new(middle - 0.7f * half, top),
                new(middle + 0.66f * half, top), new(middle + 0.76f * half, ledge - 14), new(middle + 0.88f * half, ledge - 14), new(middle + half, Foot));
        }

        // Lying, with the rifle on its bipod.
        void AddSniper(float x, float y)
        {
            scenery.Shape(Shade, new(x + 124, y), new(x + 118, y - 12), new(x + 60, y - 18), new(x + 22, y - 34), new(x + 4, y - 26), new(x + 2, y));
            scenery.Disc(Shade, new(x + 8, y - 38), 15, 11, 12);
            scenery.Line(Shade, 6, new(x + 22, y - 24), new(x - 90, y - 28));
            scenery.Line(Shade, 7, new(x - 12, y - 37), new(x - 42, y - 38));
            scenery.Line(Shade, 4, new(x - 26, y - 37), new(x - 26, y - 27));
            scenery.Line(Shade, 3, new(x - 62, y), new(x - 54, y - 27), new(x - 44, y));
        }
    }

    /// <summary>Snowy ledges below white peaks; a radar dome, a red mast and a warm hut.</summary>
    private static Scenery DrawSnow()
    {
        var scenery = new Scenery("5F93CC", "F2F5FA", 480) { Distance = 0.12f };
        scenery.Peak(250, 520, 640, 240);
        scenery.Peak(1350, 520, 700, 290);
        scenery.Peak(790, 520, 620, 345);
        scenery.Distance = 0.3f;
        var random = new RandomSource(2);
        for (var x = 0; x < Scenery.Width; x += 46)
            scenery.Fir(x + random.Range(0, 24), 512, random.Range(50, 84));
        scenery.Distance = 0;
        scenery.Ledge(500);
        scenery.Lattice("C0392F", new(1060, 600), new(1060, 230), 56);
        scenery.Disc("AFC0D8", new(480, 468), 76, 76);
        scenery.Disc("FFFFFF", new(468, 462), 62, 62);
        scenery.Box("8C97A6", 410, 600, 140, 74);
        scenery.Box("C0392F", 400, 528, 160, 16);
        scenery.Ledge(590);
        scenery.Fir(1180, 696, 150);
        scenery.Hut(1240, 700);
        scenery.Fir(250, 696, 190);
        scenery.Fir(150, 706, 140);
        scenery.Ledge(684);
        scenery.Ledge(784);
        return scenery;
    }

    /// <summary>Quay cranes and containers under yellow haze; the chimneys and the flare of a refinery.</summary>
    private static Scenery DrawIndustry()
    {
        var scenery = new Scenery("9A968F", "F2E2A8", 520) { Distance = 0.7f };
        for (var x = 0; x < Scenery.Width; x += 80)
            scenery.Shape("6E6A5E", new(x, 560), new(x, 420), new(x + 80, 460), new(x + 80, 560));
        scenery.Distance = 0.3f;
        scenery.Chimney(130, 560, 340);
        scenery.Chimney(650, 560, 380);
        scenery.Chimney(1440, 560, 350);
        scenery.Lattice("5F6B74", new(880, 560), new(880, 300), 44);
        scenery.Smoke(884, 270, 270);
        scenery.Fire(880, 300);
        scenery.Distance = 0;
        scenery.Land("BDB299", 552);
        scenery.Crane(340, 640, "C8452F");
        scenery.Crane(1060, 640, "3A74A0");
        scenery.Stack(20, 650, 130, 3, 3);
        scenery.Stack(1600, 650, -130, 2, 3);
        scenery.Stack(600, 640, 120, 2, 2);
        scenery.Stack(150, 716, 150, 3, 2);
        scenery.Stack(1420, 716, -150, 3, 2);
        scenery.Land("E0A62B", 734);
        scenery.Land("6E6A62", 744);
        scenery.Land("5E7478", 810);
        return scenery;
    }

    /// <summary>A shelled town at dusk; the broken dome of its cathedral between pillars of smoke.</summary>
    private static Scenery DrawRuins()
    {
        var scenery = new Scenery("6B5A78", "F0B67E", 540);
        scenery.Glow("FFE0AC", 440, 450, 320);
        scenery.Distance = 0.5f;
        var random = new RandomSource(4);
        for (var x = -50; x < Scenery.Width; x += 272)
        {
            scenery.House(x, 650, 124, random.Range(170, 260));
            scenery.House(x + 260, 650, -124, random.Range(170, 260));
        }
        scenery.Distance = 0.2f;
        scenery.Smoke(300, 620, 470);
        scenery.Smoke(1080, 650, 540);
        scenery.Smoke(1400, 620, 400);
        scenery.Distance = 0;
        scenery.Cathedral();
        scenery.Land("B98263", 640, 10);
        scenery.House(30, 720, 300, 250);
        scenery.House(1560, 720, -340, 230);
        scenery.Land("9C6650", 696, 12);
        scenery.Fire(1080, 706);
        return scenery;
    }

    /// <summary>Glass towers over brick roofs at noon; a yellow crane at a skyscraper that is still being built.</summary>
    private static Scenery DrawDowntown()
    {
        var scenery = new Scenery("4C8DD0", "DCE9F2", 430) { Distance = 0.7f };
        var random = new RandomSource(5);
        for (var x = 0; x < Scenery.Width; x += 150)
            scenery.Box("5E87A6", x + random.Range(0, 50), 660, 110, random.Range(320, 490), 0.06f);
        scenery.Distance = 0.3f;
        scenery.Building("5E87A6", 40, 680, 150, 320, 1);
        scenery.Building("7FA9C4", 300, 680, 140, 390, 1);
        scenery.Building("6F8CA6", 540, 680, 150, 510, 1);
        scenery.Building("5E87A6", 800, 680, 160, 350, 1);
        scenery.Building("7FA9C4", 1430, 680, 150, 380, 1);
        scenery.Distance = 0;
        scenery.Land("B4C2CD", 655);
        scenery.Lattice("F0B429", new(1150, 760), new(1150, 170), 30);
        scenery.Lattice("F0B429", new(1260, 190), new(860, 190), 30);
        for (var floor = 0; floor < 6; floor++)
            scenery.Box("A39F96", 1190, 540 - floor * 50, 210, 10);
        for (var pillar = 0; pillar < 4; pillar++)
            scenery.Box("8D8A84", 1190 + pillar * 65, 540, 14, 290);
        scenery.Box("E8762C", 1180, 420, 120, 90);
        scenery.Building("A39F96", 1190, 900, 210, 360, 1);
        scenery.Building("B8694E", 20, 900, 280, 320, 7);
        scenery.WaterTank(200, 570);
        scenery.Building("8F5A4B", 1300, 900, 290, 310, 7);
        scenery.Building("7FA9C4", 410, 900, 260, 280, 1);
        scenery.Building("C79A72", 890, 900, 280, 280, 7);
        return scenery;
    }
}
