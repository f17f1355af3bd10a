using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The rifle on the rank-up page, in front of a camera of its own. The player can turn it.</summary>
internal sealed class RankUpGun : Component
{
    private const int Layer = 14;

    /// <summary>The camera's distance, in lengths of the rifle.</summary>
    private const float Distance = 1.3f;

    /// <summary>In a window 1080 high. At this pace, the near end of the rifle follows the pointer.</summary>
    private const float DegreesPerPixel = 0.1f;

    /// <summary>Below every landscape, so that no light of the match reaches it.</summary>
    private static readonly Vector3 Studio = new(0, -3000, 0);

    private readonly RenderTarget _target = new(1600, 450);

    private SceneObject? _studio;
    private SceneObject? gunRankUpObj;
    private ParticleSystem? unlockPS;

    public Sprite Picture => field ??= new Sprite(_target);

    /// <summary>Builds the rifle that the new rank unlocks, or the next one that a rank will.</summary>
    /// <returns>0 when there is none left.</returns>
    public int InitRankUpGun()
    {
        Hide();
        var gun = 1;
        while (gun < Main.NumGuns
            && (Main.gunLockLevels[gun] < Main.achievements.levelNumber || Stored.GetBool($"Gun{gun}UnlockShown")))
            gun++;
        if (gun == Main.NumGuns)
            return 0;

        _studio = new SceneObject("RankUpGuns") { Layer = Layer, Position = Studio };
        new SceneObject("Lamp", _studio) { LocalPosition = new(-0.6f, 1.1f, -1.2f) }.Add<PointLight>(lamp => (lamp.Range, lamp.Strength) = (5, 1.6f));
        var eye = new SceneObject("Camera", _studio);
        eye.Add<Camera>(view =>
        {
            (view.Mask, view.Target, view.FieldOfView, view.Near, view.Far) = (1 << Layer, _target, 14.5f, 0.05f, 20);
            view.Background = Color.Clear;
        });
        gunRankUpObj = new SceneObject("Turntable", _studio) { LocalEuler = new(5, 0, 0) };
        var rifle = Rifles.Display(gun, gunRankUpObj);
        rifle.LocalEuler = new(0, 90, 0);
        // It turns about its middle.
        var bounds = Bounds.Around(Rifles.StandardParts(gun).SelectMany(part => part.Vertices).ToArray());
        rifle.LocalPosition = new(-bounds.Center.Z, -bounds.Center.Y, bounds.Center.X);
        eye.LocalPosition = new(0, 0, -bounds.Size.Z * Distance);
        rifle.SetActive(true);
        unlockPS = new SceneObject("Sparks", _studio).Add<ParticleSystem>(sparks =>
            (sparks.Burst, sparks.Size, sparks.Speed, sparks.Growth) = (60, (0.004f, 0.014f), (0.2f, 0.9f), 0.2f));
        return gun;
    }

    public void Celebrate()
    {
        unlockPS!.Emit(1);
        unlockPS.Play();
    }

    public void Hide()
    {
        _studio?.Destroy();
        _studio = null;
    }

    protected override void Destroyed() => _target.IsOver = true;

    public void Turn(Vector2 pixels)
    {
        if (_studio != null)
            gunRankUpObj!.LocalEuler -= new Vector3(0, pixels.X * Canvas.Reference.Y / World.Screen.Height * DegreesPerPixel, 0);
    }
}
