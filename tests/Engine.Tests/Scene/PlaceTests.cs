using System.Numerics;

namespace Vostrel.Engine.Tests;

public sealed class PlaceTests
{
    private readonly World _world = new(seed: 1);

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 350, 10)]
    [InlineData(330, 180, 270)]
    [InlineData(89, 45, 0)]
    [InlineData(90, 120, 0)]
    public void EulerAnglesReadBackAsTheyWereSet(float pitch, float yaw, float roll)
    {
        var read = Angles.ToEuler(Angles.FromEuler(pitch, yaw, roll));
        Assert.Equal(0, Angles.Difference(pitch, read.X), 0.05f);
        Assert.Equal(0, Angles.Difference(yaw, read.Y), 0.05f);
        Assert.Equal(0, Angles.Difference(roll, read.Z), 0.05f);
        Assert.InRange(MathF.Min(read.X, MathF.Min(read.Y, read.Z)), 0, 360);
    }

    [Fact]
    public void YawTurnsRightAndPitchLooksDown()
    {
        var item = new SceneObject("eye") { Euler = new Vector3(0, 90, 0) };
        Near(Vector3.UnitX, item.Forward);
        Near(-Vector3.UnitZ, item.Right);
        item.Euler = new Vector3(90, 0, 0);
        Near(-Vector3.UnitY, item.Forward);
        item.LookAt(new Vector3(-5, 5, 0));
        Near(Vector3.Normalize(new Vector3(-1, 1, 0)), item.Forward);
    }

    [Fact]
    public void ANewParentCanLeaveThePlaceInTheWorldAsItIs()
    {
        var parent = new SceneObject("parent") { Position = new Vector3(3, 0, 0), Euler = new Vector3(0, 90, 0), LocalScale = new Vector3(2) };
        var child = new SceneObject("child") { Position = new Vector3(1, 2, 3), Euler = new Vector3(20, 30, 0) };
        child.SetParent(parent);
        Near(new Vector3(1, 2, 3), child.Position);
        Near(new Vector3(20, 30, 0), child.Euler);
        Near(Vector3.One, child.Scale);

        parent.Position += Vector3.UnitY;
        Near(new Vector3(1, 3, 3), child.Position);
    }

    private static void Near(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"{actual} is not {expected}");
}
