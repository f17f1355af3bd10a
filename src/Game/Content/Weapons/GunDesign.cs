using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Content;

/// <summary>
/// How one rifle is made. All rifles are drawn around the middle of the pistol grip, pointing forward, with the
/// bore, the butt and the place of the left hand where the soldiers' hands and shoulders expect them.
/// </summary>
internal abstract class GunDesign
{
    /// <summary>Height of the bore above the middle of the grip.</summary>
    public const float Bore = 0.085f;

    public const float ScopeAxis = 0.147f;

    /// <summary>How far back the longest stock reaches.</summary>
    public const float Butt = -0.372f;

    /// <summary>The eye of whoever aims: a hand's breadth behind the standard scopes, and still clear of the longest one.</summary>
    public static readonly Vector3 Eye = new(0, ScopeAxis, -0.105f);

    /// <summary>Where the palm of the left hand lies, below the fore-end.</summary>
    public static readonly Vector3 ForeEnd = new(0, 0.04f, 0.31f);

    protected static readonly Color Rubber = Color.FromHex("25262A");

    public abstract string Name { get; }

    /// <summary>How many scopes, barrels and magazines there are, the standard ones included.</summary>
    public abstract int Levels { get; }

    public abstract Color Metal { get; }
    public abstract Color Accent { get; }

    /// <summary>Where the barrel leaves the receiver or fore-end.</summary>
    public abstract float BarrelStart { get; }

    public abstract float BarrelLength { get; }
    public abstract float BarrelRadius { get; }

    /// <summary>The rifle has a bipod of its own, so that no barrel adds one.</summary>
    public virtual bool HasBipod => false;

    /// <summary>How far forward the middle of the scope's tube lies.</summary>
    public virtual float ScopeCenter => 0.08f;

    public virtual float ScopeSize => 1;

    /// <summary>Where magazines go in, from below.</summary>
    public abstract Vector3 MagazineWell { get; }

    /// <summary>How far below the well the standard magazine ends.</summary>
    public abstract float MagazineDepth { get; }

    /// <summary>How much farther away than others this rifle is held during a reload, so that its magazine comes into view.</summary>
    public virtual Vector3 ReloadReach => default;

    /// <summary>The knob of the bolt, where the hand takes hold.</summary>
    public abstract Vector3 Knob { get; }

    /// <summary>How far the bolt runs back.</summary>
    public virtual float BoltWay => 0.07f;

    /// <summary>Degrees by which the bolt's handle has to be turned up first.</summary>
    public virtual float BoltLift => 0;

    /// <summary>The part that takes a finish, drawn in white and light greys.</summary>
    public abstract void Body(MeshBuilder shape);

    /// <summary>Everything fixed that keeps its own colour.</summary>
    public abstract void Frame(MeshBuilder shape);

    /// <summary>The bolt with its handle, in its closed position.</summary>
    public abstract void Bolt(MeshBuilder shape);

    public abstract void Magazine(MeshBuilder shape, int level);

    public virtual void Scope(MeshBuilder shape, int level) => Scopes.Build(shape, this, level);

    public virtual void Barrel(MeshBuilder shape, int level) => Barrels.Build(shape, this, level);

    /// <summary>A guard around the trigger, and the trigger in it.</summary>
    protected void Trigger(MeshBuilder shape, float bottom = -0.002f)
    {
        shape.Color = Metal * 0.9f;
        shape.Place = Matrix4x4.Identity;
        shape.Slab(0.014f, 0.002f, new(0.03f, 0.04f), new(0.024f, bottom + 0.006f), new(0.034f, bottom), new(0.09f, bottom), new(0.1f, bottom + 0.008f), new(0.104f, 0.04f), new(0.098f, 0.04f), new(0.094f, bottom + 0.01f), new(0.088f, bottom + 0.005f), new(0.038f, bottom + 0.005f), new(0.031f, bottom + 0.01f), new(0.036f, 0.04f));
        shape.Color = Metal * 1.5f;
        shape.Slab(0.007f, 0.001f, new(0.062f, 0.044f), new(0.058f, 0.02f), new(0.066f, 0.008f), new(0.07f, 0.009f), new(0.066f, 0.022f), new(0.072f, 0.044f));
    }

    /// <summary>A toothed rail for attachments along the top.</summary>
    protected static void Rail(MeshBuilder shape, float from, float to, float height, float width = 0.021f)
    {
        shape.At(new(0, height, (from + to) * 0.5f));
        shape.Box(new(width * 0.75f, 0.007f, to - from));
        for (var z = from + 0.006f; z < to - 0.004f; z += 0.0125f)
        {
            shape.At(new(0, height + 0.0045f, z));
            shape.Box(new(width, 0.005f, 0.0066f), new(0.8f, 1));
        }
    }

    /// <summary>Screw heads on both sides.</summary>
    protected static void Screws(MeshBuilder shape, float side, float radius, params (float Z, float Y)[] places)
    {
        foreach (var (z, y) in places)
        {
            foreach (var way in new[] { -1, 1 })
            {
                shape.At(new(side * way, y, z), new(0, 0, 90));
                shape.Cylinder(radius, radius, 0.003f, 10);
            }
        }
        shape.Place = Matrix4x4.Identity;
    }
}
