using System.Numerics;

namespace Vostrel.Engine.Tests;

public sealed class RayTests
{
    private readonly World _world = new(seed: 1);

    public static TheoryData<string, Vector3, Vector3, float?> Rays => new()
    {
        { "box", new(0, 0, -10), new(0, 0, 1), 9 },
        { "box", new(0, 0, 0), new(0, 0, 1), null },
        { "box", new(2.1f, 0, -10), new(0, 0, 1), null },
        { "box", new(0, 0, -10), new(0, 0, -1), null },
        { "sphere", new(0, 0, -10), new(0, 0, 1), 9 },
        { "sphere", new(0.9f, 0.9f, -10), new(0, 0, 1), null },
        { "capsule", new(0, 0.9f, -10), new(0, 0, 1), 9 },
        { "capsule", new(0, 10, 0), new(0, -1, 0), 8 },
        { "capsule", new(0, -10, 0), new(0, 1, 0), 8 },
        { "capsule", new(0, 7, -8), new(0, -0.6f, 0.8f), 9 },
        { "capsule", new(0.9f, 1.9f, -10), new(0, 0, 1), null },
    };

    [Theory]
    [MemberData(nameof(Rays))]
    public void ARayMeetsTheNearSideOfAShape(string shape, Vector3 from, Vector3 direction, float? distance)
    {
        // Turned, moved and twice as large, so that the shapes have to follow their object.
        var item = new SceneObject(shape) { Position = new Vector3(5, 6, 7), Euler = new Vector3(20, 70, 10), LocalScale = new Vector3(2) };
        var center = new Vector3(3, -1, 2);
        switch (shape)
        {
            case "box":
                item.Add<BoxCollider>(box => (box.Center, box.Size) = (center, new Vector3(2, 1, 1)));
                break;
            case "sphere":
                item.Add<SphereCollider>(ball => (ball.Center, ball.Radius) = (center, 0.5f));
                break;
            default:
                item.Add<CapsuleCollider>(rod => (rod.Center, rod.Radius, rod.Height) = (center, 0.5f, 2));
                break;
        }

        var ray = new Ray(item.ToWorld(center + from / 2), Vector3.Transform(direction, item.Rotation) * 3);
        Assert.Equal(distance != null, _world.Physics.Raycast(ray, 100, Physics.EveryLayer, out var hit));
        if (distance is not { } expected)
            return;
        Assert.Equal(expected, hit.Distance, 0.001f);
        Assert.True(Vector3.Distance(item.ToWorld(center + (from + direction * expected) / 2), hit.Point) < 0.001f);
        Assert.False(_world.Physics.Raycast(ray, expected - 0.01f, Physics.EveryLayer, out _));
    }

    [Fact]
    public void NoRaySlipsThroughBetweenTwoTriangles()
    {
        var ground = MeshBvh.Of(Ground(place => MathF.Sin(place.X * 9) * 0.2f, 30));
        for (var i = 0; i < 2000; i++)
        {
            // Along the squares' diagonals, where rounding decides which triangle is hit.
            var along = i / 2000f * 1.8f - 0.9f;
            var above = new Vector3(along, 5, along);
            Assert.True(ground.Cast(new Ray(above, -Vector3.UnitY), 100) < 100, $"{above}");
            Assert.True(ground.Cast(new Ray(above with { Z = -along }, -Vector3.UnitY), 100) < 100, $"{above}");
        }
    }

    [Fact]
    public void ABigMeshIsHitWhereItsTrianglesAre()
    {
        var hills = MeshBvh.Of(Ground(place => MathF.Sin(place.X * 9) * MathF.Cos(place.Y * 7) * 0.2f, 60));
        var random = new Random(4);
        for (var i = 0; i < 500; i++)
        {
            var (x, z) = (random.NextSingle() * 1.9f - 0.95f, random.NextSingle() * 1.9f - 0.95f);
            var height = MathF.Sin(x * 9) * MathF.Cos(z * 7) * 0.2f;
            Assert.Equal(3 - height, hills.Cast(new Ray(new Vector3(x, 3, z), -Vector3.UnitY), 10), 0.01f);
            Assert.Equal(3 + height, hills.Cast(new Ray(new Vector3(x, -3, z), Vector3.UnitY), 10), 0.01f);
            Assert.Equal(2, hills.Cast(new Ray(new Vector3(x, 3, z), -Vector3.UnitY), 2));
        }
    }

    [Fact]
    public void AllHitsComeSortedAndWithoutWhatIsOffOrOnOtherLayers()
    {
        SceneObject Wall(string name, float z, int layer = 0)
        {
            var wall = new SceneObject(name) { Position = new Vector3(0, 0, z), Layer = layer };
            wall.Add<BoxCollider>();
            return wall;
        }

        Wall("far", 500);
        Wall("near", 10);
        Wall("other", 20, layer: 8);
        Wall("hidden", 30).SetActive(false);
        Wall("off", 40).Get<BoxCollider>()!.IsEnabled = false;
        var hits = new List<RayHit>();
        var ray = new Ray(Vector3.Zero, Vector3.UnitZ);

        _world.Physics.RaycastAll(ray, 2000, 1, hits);
        Assert.Equal(["near", "far"], hits.Select(hit => hit.Object.Name));
        _world.Physics.RaycastAll(ray, 2000, Physics.EveryLayer, hits);
        Assert.Equal(["near", "other", "far"], hits.Select(hit => hit.Object.Name));
    }

    [Fact]
    public void AnAgentWalksRoundTheCorner()
    {
        var walker = new SceneObject("walker");
        var agent = walker.Add<WalkAgent>(agent =>
        {
            agent.Waypoints = new WaypointGraph([new(0, 0, 0), new(0, 0, 10), new(10, 0, 10), new(-30, 0, 5)], [(0, 1), (1, 2), (0, 3), (3, 2)]);
            (agent.Speed, agent.AngularSpeed) = (10, 300);
        });

        agent.Destination = new Vector3(10, 0, 10);
        Assert.True(agent.IsPathPending);
        for (var i = 0; i < 10; i++)
            _world.Step(0.1f);
        Assert.False(agent.IsPathPending);
        Assert.Equal(10, agent.RemainingDistance, 0.01f);
        Assert.True(Vector3.Distance(new Vector3(0, 0, 10), walker.Position) < 0.01f);
        for (var i = 0; i < 11; i++)
            _world.Step(0.1f);
        Assert.Equal(0, agent.RemainingDistance);
        Assert.True(Vector3.Distance(new Vector3(10, 0, 10), walker.Position) < 0.01f);
        Assert.Equal(90, walker.Euler.Y, 0.1f);
    }

    /// <summary>A square from -1 to 1.</summary>
    private static Mesh Ground(Func<Vector2, float> height, int fields = 1)
    {
        var side = fields + 1;
        var vertices = new Vector3[side * side];
        for (var i = 0; i < vertices.Length; i++)
        {
            var place = new Vector2(i % side, i / side) * 2 / fields - Vector2.One;
            vertices[i] = new Vector3(place.X, height(place), place.Y);
        }
        var indices = new List<int>();
        for (var i = 0; i < fields * fields; i++)
        {
            var at = i / fields * side + i % fields;
            indices.AddRange([at, at + side, at + 1, at + 1, at + side, at + side + 1]);
        }
        return new Mesh { Name = "ground", Vertices = vertices, Normals = vertices, Indices = [.. indices] };
    }
}
