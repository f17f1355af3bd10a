using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Where the lobby's camera stands and which way it looks, in the stage's space.</summary>
internal static class LobbyViews
{
    public static readonly Vector3 Main = new(0.81f, 0.77f, 1.95f);
    public static readonly Vector3 Mode = new(2.5f, 1, 1.5f);
    public static readonly Vector3 Versus = new(2.51f, 0.99f, 1.5f);
    public static readonly Vector3 Armoury = new(0.853f, 0.954f, 2.387f);
    public static readonly Vector3 Upgrades = new(1.38f, 1.05f, 2.69f);
    public static readonly Vector3 Gear = new(0.6f, 1.332f, 2.6f);

    /// <summary>How far the view is shifted to the left, to make room for the panels.</summary>
    public const float BesidePanel = -0.26f;

    /// <summary>Vertical field of view in degrees.</summary>
    public const float Field = 48;

    /// <summary>The aspect ratio for which views are framed.</summary>
    public const float Wide = 16 / 9f;

    /// <summary>How far the first rifle's barrel reaches.</summary>
    private const float ShortMuzzle = 1.17f;

    /// <summary>How far the first rifle's standard scope reaches.</summary>
    private const float ShortScope = 0.765f;

    /// <summary>The middle of the first rifle's standard magazine.</summary>
    private static readonly Vector3 ShortMagazine = new(0.762f, 0.957f, 3);

    private const float Narrow = 4 / 3f;

    /// <summary>Straight ahead. Angles grow past a full turn, so that the camera takes the short way to each of them.</summary>
    public static readonly Vector3 Ahead = new(0, 360, 0);

    public static readonly Vector3 AtBarrel = new(16.86f, 309.3f, 1.338f);
    public static readonly Vector3 AtMagazine = new(-18, 381.7f, 5.32f);
    public static readonly Vector3 AtHead = new(8.4f, 334, 2.15f);
    public static readonly Vector3 AtStanding = new(6, 310, 0);
    public static readonly Vector3 AtOpponent = new(0, 330, 0);

    /// <summary>How the armoury turns the rifle, so that it has depth.</summary>
    public static readonly Vector3 ShownRifle = new(-5, 12, 3);

    /// <summary>So far past the soldier that even a window across three monitors shows nothing of him, nor of the longest rifle.</summary>
    public static readonly Vector3 AtLandscape = new(0, 404, 0);

    /// <returns>The field of view in which everything looks smaller by a factor.</returns>
    public static float Widen(float field, float factor) =>
        2 * MathF.Atan(MathF.Tan(field * Angles.ToRadians / 2) * factor) * Angles.ToDegrees;

    /// <summary>In a narrow window the buttons reach further across: the soldier is drawn smaller and further left, with all of his rifle.</summary>
    public static (float LensShift, float Field) FrameMain(float aspect)
    {
        var narrowness = Narrowness(aspect);
        return (MathF.Max(0.07f - 0.43f * narrowness, -0.2f), Widen(Field, 1 + 0.43f * narrowness));
    }

    /// <summary>The rifle from butt to muzzle, as large as it fits into a part of the window.</summary>
    /// <param name="butt">In the camera's space, like the muzzle.</param>
    /// <param name="left">Where that part begins and ends, as shares of the window's width.</param>
    public static (float LensShift, float Field) FrameRifle(Vector3 butt, Vector3 muzzle, float left, float right, float aspect)
    {
        const float Margin = 0.012f;
        var (from, to) = (butt.X / butt.Z, muzzle.X / muzzle.Z);
        var slope = (to - from) / (2 * (right - left - 2 * Margin) * aspect);
        return (2 * (left + Margin) - 1 - from / (slope * aspect), 2 * MathF.Atan(slope) * Angles.ToDegrees);
    }

    /// <summary>Moves the camera along a longer barrel, so that its muzzle appears where a short one's does.</summary>
    public static Vector3 BeforeBarrel(Vector3 muzzle) => new(Excess(muzzle), 0, 0);

    /// <summary>Moves the camera back from a longer rifle, so that all of it is in view.</summary>
    public static Vector3 BeforeRifle(Vector3 muzzle) => new(0.5f * Excess(muzzle), 0, -Excess(muzzle));

    /// <summary>Moves the camera back from a longer scope, so that its lens is in view beside the panel.</summary>
    public static Vector3 BeforeScope(Vector3 front) => new Vector3(2.4f, 0.3f, -1.8f) * MathF.Max(front.X - ShortScope, 0);

    /// <summary>Moves the camera to a magazine that sits elsewhere than the first rifle's, and back from a larger one.</summary>
    public static Vector3 BeforeMagazine(Vector3 middle, float height) =>
        middle - ShortMagazine - Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(AtMagazine)) * MathF.Max(1.6f * height - 0.1f, 0);

    /// <summary>The vertical field of view, in degrees, in which a point is no further to the right than a share of the window.</summary>
    /// <param name="point">In the camera's space.</param>
    public static float FieldTo(Vector3 point, float share, float lensShift, float aspect)
    {
        const float Margin = 0.04f, MaxField = 80;
        var room = (2 * share - 1 - Margin - lensShift) * aspect * point.Z;
        return point.Z <= 0 ? 0 : MathF.Min(2 * MathF.Atan2(point.X, room) * Angles.ToDegrees, MaxField);
    }

    /// <summary>From head to foot between the panels of a mode's page, as large as he fits there.</summary>
    /// <param name="view">What the panels leave free: left, bottom, right and top as shares of the window's width.</param>
    /// <param name="muzzle">In the camera's space. He moves aside for a long rifle, which a panel would hide.</param>
    public static (float LensShift, float Field) FrameStanding(Vector4 view, Vector3 muzzle, float aspect)
    {
        // What has to be in view where he stands, as a share of the distance to the camera.
        const float Width = 0.42f, Height = 0.66f;
        var share = MathF.Max(view.Z - view.X, 0.1f);
        var slope = MathF.Max(Height, Width / (share * MathF.Max(aspect, Wide)));
        var middle = view.X + view.Z - 1;
        var reach = middle + 2 * muzzle.X / (muzzle.Z * slope * aspect);
        return (middle - Math.Clamp(reach - (2 * view.Z - 1), 0, 0.35f * share), 2 * MathF.Atan(slope / 2) * Angles.ToDegrees);
    }

    /// <summary>How a part of the rifle is framed beside the panel. A barrel is shown to its muzzle, with the soldier beside the heading.</summary>
    public static (float LensShift, float Field) FramePart(int slot, float aspect)
    {
        if (slot != logicScript.MENU_BARREL)
            return (BesidePanel, Field);
        var narrowness = Narrowness(aspect);
        return (-0.1f - 0.12f * narrowness, 50 + 6 * narrowness);
    }

    /// <returns>Null keeps the direction.</returns>
    public static Vector3? AtPart(int slot) => slot switch
    {
        logicScript.MENU_BARREL => AtBarrel,
        logicScript.MENU_SCOPE => new(9.8f, 307.5f, 5.37f),
        logicScript.MENU_CLIP => AtMagazine,
        logicScript.MENU_BULLET => new(7.13f, 360.82f, 2.63f),
        logicScript.MENU_SKIN => new(20.6f, 406.4f, 5.31f),
        _ => null,
    };

    /// <summary>How gear is framed beside the panel: the view's shift in halves of its width, and the vertical field of view in degrees.</summary>
    /// <param name="stance">The stance on show.</param>
    public static (float LensShift, float Field) FrameGear(int slot, int stance) => slot switch
    {
        logicScript.MENU_HEAD => (-0.46f, 50),
        logicScript.MENU_BODY or logicScript.MENU_ACCESSORIES => (-0.02f, 60),
        logicScript.MENU_KNEE => (-0.42f, 48),
        logicScript.MENU_STANCE when stance == 2 => (0.16f, 56),
        logicScript.MENU_STANCE => (-0.06f, 56),
        _ => (BesidePanel, Field),
    };

    /// <param name="stance">The stance on show.</param>
    public static Vector3 AtGear(int slot, int stance) => slot switch
    {
        logicScript.MENU_HEAD => AtHead,
        // Down, to the guards below the camera.
        logicScript.MENU_KNEE => new(17, 342.2f, 0),
        logicScript.MENU_STANCE when stance == 1 => new(22, 400, 1.33f),
        logicScript.MENU_STANCE when stance == 2 => new(21.82f, 404, 1.33f),
        logicScript.MENU_STANCE => new(8.82f, 398, 1.33f),
        logicScript.MENU_SKIN => new(0, 350.2f, 0),
        _ => new(-15, 388.5f, 0),
    };

    private static float Excess(Vector3 muzzle) => MathF.Max(muzzle.X - ShortMuzzle, 0);

    /// <returns>0 for a 16:9 window, 1 for a 4:3 one.</returns>
    private static float Narrowness(float aspect) => Math.Clamp((Wide - aspect) / (Wide - Narrow), 0, 1);
}
