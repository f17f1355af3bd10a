using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game.Tests;

public sealed class MapTests
{
    public static TheoryData<int> EveryMap => [.. Levels.Duels.Select(level => level.Id)];

    [Theory]
    [MemberData(nameof(EveryMap))]
    public void SoldiersStandOnGroundInSightWithRoomForTheCameras(int map)
    {
        var rules = new SpawnRules(map);
        var faults = Places(map).Select(place => (place, fault: rules.Fault(place))).Where(each => each.fault != null);

        Assert.Empty(faults);
    }

    [Theory]
    [MemberData(nameof(EveryMap))]
    public void NobodyIsHiddenFromAnyOfTheOpponentsPlaces(int map)
    {
        var (rules, level) = (new SpawnRules(map), Levels.Of(map));

        Assert.DoesNotContain(level.Near, place => rules.IsHiddenFromAny(place, level.Far));
        Assert.DoesNotContain(level.Far, place => rules.IsHiddenFromAny(place, level.Near));
    }

    [Fact]
    public void NothingInEitherLookOfTheDesertHidesTheFirstOpponents()
    {
        var rules = new SpawnRules(Maps.Desert);

        Assert.All(Main.EarlyPlaces, place => Assert.False(rules.IsHiddenFromAny(place, Levels.Of(Maps.Desert).Near)));
    }

    [Theory]
    [MemberData(nameof(EveryMap))]
    public void EveryPlayAreaHasEnoughPlacesOnBothSides(int map)
    {
        foreach (var area in SpawnRules.Areas(map))
        {
            foreach (var side in new[] { Levels.Of(map).Near, Levels.Of(map).Far })
                Assert.True(side.Count(place => place.X > area.From && place.X < area.To) >= 5, $"{area}");
        }
    }

    [Theory]
    [MemberData(nameof(EveryMap))]
    public void AlmostEverybodyIsFoundWithoutLookingDown(int map)
    {
        var rules = new SpawnRules(map);
        foreach (var side in new[] { Levels.Of(map).Near, Levels.Of(map).Far })
            Assert.InRange(side.Count(rules.IsFoundWithoutLookingDown) / (float)side.Length, 0.85f, 1);
    }

    [Theory]
    [MemberData(nameof(EveryMap))]
    public void TheMapForSlowMachinesHasTheSameGround(int map)
    {
        var land = Maps.Get(map, isRich: false);
        MapRaycaster[] looks = land.Looks is { } two ? [new([.. land.Pieces, .. two.Old.Pieces]), new([.. land.Pieces, .. two.New.Pieces])] : [land.Raycaster];

        Assert.All(looks, look => Assert.All(Places(map), place => Assert.Equal(place.Y, look.Ground(place.X, place.Z, place.Y + 1), 0.1f)));
    }

    [Theory]
    [MemberData(nameof(EveryMap))]
    public void TheDeadLieOnTheGroundNotHalfOverAnEdge(int map)
    {
        using var run = new GameRun(starts: false);
        var template = Soldier.CreateTemplate();
        foreach (var place in Places(map))
        {
            var soldier = template.Copy(active: true);
            soldier.Position = place;
            // Shot from the other side of the map.
            soldier.Euler = new(0, place.Z > 0 ? 180 : 0, 0);
            var way = Vector3.Transform(Vector3.UnitZ, Angles.FromEuler(0, Maps.YawToFall(map, place, place.Z > 0 ? 0 : 180, 1.9f), 0));
            soldier.Get<Animator>()!.Add(Ragdoll.Fall(soldier, place + Vector3.UnitY, way, Ground).Bake("death")).Play("death");
            for (var i = 0; i < 20; i++)
                run.World.Step(0.1f);
            var hips = soldier.FindBelow("Pelvis")!.Position;
            // He may hang over a low ledge, and at an edge the ground beside his hips carries him too.
            var gap = new[] { 0, -0.3f, 0.3f }.Min(aside => hips.Y - Math.Max(Ground(hips.X + aside, hips.Z), Ground(hips.X, hips.Z + aside)));
            Assert.InRange(gap, -0.5f, 1);
            // Behind what he stood on, no film would show him.
            Assert.InRange(hips.Y, place.Y - 0.9f, place.Y + 1);
            soldier.Destroy();

            float Ground(float x, float z) => Maps.GroundHeight(map, x, z, place.Y + 1);
        }
    }

    [Theory]
    [InlineData(Maps.Desert, -2.08f, 31.052f, -176.57f)]
    [InlineData(Maps.Desert, -3.38f, -14.88f, 176.38f)]
    [InlineData(Maps.Desert, 5.28f, -14.89f, 154.97f)]
    [InlineData(Maps.Desert, -30.913f, -14.367f, 190.78f)]
    [InlineData(Maps.Desert, 24, -13.99f, 188.37f)]
    [InlineData(Maps.Snow, 28.75f, 109.468f, 176.91f)]
    [InlineData(Maps.Snow, 6, 113, 175.354f)]
    [InlineData(Maps.Snow, 11.66f, 103.65f, 168.8f)]
    [InlineData(Maps.Snow, -15, 103.65f, 168)]
    [InlineData(Maps.Snow, -2.2f, 113.1f, 175.751f)]
    [InlineData(Maps.Snow, 0, 103.555f, 168)]
    [InlineData(Maps.Snow, -0.6f, 105, -175.5f)]
    [InlineData(Maps.Snow, -6, 113.08f, 175.5f)]
    [InlineData(Maps.Mission, 13.5f, 10.15f, 193.5f)]
    public void FixedPlacesOfFirstGamesAreOnGroundAndOpenFromTheBeltUp(int map, float x, float y, float z)
    {
        Assert.Equal(y, Maps.GroundHeight(map, x, z, y + 1), 0.1f);
        var eye = new Vector3(0, y + 15, 100 * MathF.Sign(z));
        Assert.All([-0.25f, 0, 0.25f], aside =>
        {
            Assert.True(Maps.HasLineOfSight(map, eye, new Vector3(x + aside, y + 1.05f, z)));
            // Where he falls, nothing hides him from the film of the kill.
            foreach (var back in new[] { -0.4f, 0.9f })
                Assert.Equal(y, Maps.GroundHeight(map, x + aside, z + back * MathF.Sign(z), y + 2), 0.3f);
        });
    }

    [Theory]
    [MemberData(nameof(EveryMap))]
    public void MapsStayWithinTheirBudget(int map)
    {
        var pieces = Maps.Get(map, isRich: true).Pieces;

        Assert.InRange(pieces.Sum(piece => piece.Mesh.Indices.Length / 3), 20_000, 300_000);
        Assert.InRange(pieces.Sum(piece => piece.Surfaces.Length), 1, 120);
    }

    [Fact]
    public void TexturesOfTheGroundHaveNoSeamAndNoSlopeAsAWhole()
    {
        foreach (var surface in new[] { Surface.Ground, Surface.Snow, Surface.Paving, Surface.Rubble, Surface.Floor })
        {
            var texture = Surfaces.Fresh(surface).Texture!;
            var (pixels, width) = (texture.MakePixels(), texture.Width);
            var step = pixels.Length / width / texture.Height;
            var slopes = Enumerable.Range(0, width * texture.Height).Select(at => (float)pixels[at * step + 1]).ToArray();

            // From afar only the average is left, which must be flat.
            Assert.Equal(128, slopes.Average(), 0.5f);
            var steps = Enumerable.Range(0, width).Select(x => Enumerable.Range(0, texture.Height)
                .Average(y => MathF.Abs(slopes[y * width + x] - slopes[y * width + (x + 1) % width]))).ToArray();
            // The slopes on both sides of a seam would be alike, but unlike those beside them.
            Assert.InRange(Math.Max(steps[0], steps[^2]), 0, steps[1..^2].Max() + 1);
        }
    }

    [Theory]
    [MemberData(nameof(EveryMap))]
    public void BinocularsReachEveryPlaceOfTheAreaAndStopBesideIt(int map)
    {
        using var world = new World();
        var hits = new List<RayHit>();
        foreach (var (area, isOpen) in ViewLimit.AreasOf(Levels.Of(map).Areas!))
        {
            foreach (var (side, enemy, targets) in new[] { (1, "", Levels.Of(map).Far), (-1, "Enemy", Levels.Of(map).Near) })
            {
                var template = Maps.LockPlanes(map);
                foreach (var mode in new[] { "", "33", "66" })
                {
                    // A match only moves one pair of planes; here, all of them are moved.
                    template.Find($"LeftDesert{enemy}{mode}")!.LocalPosition = new Vector3(side > 0 ? area.LockLeft : area.LockRight, 0, 0);
                    template.Find($"RightDesert{enemy}{mode}")!.LocalPosition = new Vector3(side > 0 ? area.LockRight : area.LockLeft, 0, 0);
                }
                var planes = template.Copy(active: true);
                world.Step(0.02f);
                world.Step(0.02f);

                foreach (var target in targets.Where(target => target.X > area.From && target.X < area.To))
                {
                    foreach (var share in new[] { 0, 0.5f, 1 })
                    {
                        var eye = new Vector3(float.Lerp(area.From, area.To, share) / 2, target.Y + 15, (isOpen ? Levels.Of(map).CameraDepth : 100) * side);
                        world.Physics.RaycastAll(new Ray(eye, target + new Vector3(0, 1, 0) - eye), 2000, Physics.EveryLayer, hits);
                        Assert.True(hits.Count == 0, $"{map} {area}: from {eye} to {target} stopped by {(hits.Count > 0 ? hits[0].Object : null)}");
                    }
                }
                foreach (var (way, name) in new[] { (-Vector3.UnitX, "Left"), (Vector3.UnitX, "Right") })
                {
                    var eye = new Vector3((area.From + area.To) / 4, targets[0].Y + 15, 100 * side);
                    world.Physics.RaycastAll(new Ray(eye, way * side * 3 + Vector3.UnitZ * side), 2000, Physics.EveryLayer, hits);
                    Assert.True(hits.Exists(hit => hit.Object.Name.StartsWith($"{name}Desert{enemy}", StringComparison.Ordinal)), $"{area}: nothing stops the view to the {name} from {eye}");
                }
                planes.DestroyNow();
            }
        }
    }

    [Fact]
    public void RoundSolidsAndCabinsShowTheirOutside()
    {
        var (site, middle) = (new Site(seed: 1, isRich: true), new Vector3(20, 30, 10));
        site.Pillar(Surface.Metal, Color.White, middle - Vector3.UnitY, 2, 1, 2);
        site.Begin(Surface.Concrete, Color.White, middle, default).Ball(2);
        site.Glazing(Color.White, middle, new Vector3(2, 1, 3), panes: 2);

        foreach (var mesh in Site.Finish([site]).Select(piece => piece.Mesh))
        {
            Assert.All(mesh.Vertices.Zip(mesh.Normals), corner => Assert.True(Vector3.Dot(corner.Second, corner.First - middle) > 0));
            foreach (var face in mesh.Indices.Select(index => mesh.Vertices[index]).Chunk(3))
                Assert.True(Vector3.Dot(Vector3.Cross(face[1] - face[0], face[2] - face[0]), face[0] - middle) > 0);
        }
    }

    [Fact]
    public void ARiverLeavesNoGapsInTheLand()
    {
        var land = new Terrain((x, z) => MathF.Sin(x / 9) + MathF.Cos(z / 7))
        {
            River = new Riverbed((-20, 112, 3, 0.5f), (-4, 140, 4, 1), (-9, 170, 4, 0.7f), (8, 200, 3, 0.8f), (12, 225, 2, 0))
            {
                Silt = Color.White,
                Bank = Color.White,
                Bed = Color.White,
                WetBed = Color.White,
                WaterDepth = 1,
            },
        };
        var site = new Site(seed: 1, isRich: true);
        land.Build(site, (_, _) => (Surface.Ground, Color.White));
        var pieces = Site.Finish([site]);

        // Each side of a facet is also its neighbour's, corner for corner, but for the outer rim.
        var corners = pieces.SelectMany(piece => piece.Mesh.Indices.Select(index => piece.Mesh.Vertices[index])).ToArray();
        var sides = corners.Chunk(3).SelectMany(face => new[] { (face[0], face[1]), (face[1], face[2]), (face[2], face[0]) }).ToHashSet();
        var rim = corners.Max(corner => corner.X);
        Assert.DoesNotContain(sides, side => !sides.Contains((side.Item2, side.Item1)) && MathF.Max(MathF.Abs(side.Item1.X), MathF.Abs(side.Item1.Z)) < rim);

        var ground = new MapRaycaster(pieces);
        for (var z = 110f; z < 220; z += 0.7f)
            Assert.Equal(land.At(z / 10 - 20, z), ground.Ground(z / 10 - 20, z), 0.5f);
    }

    [Fact]
    public void ALandscapeJoinsTheMatch()
    {
        using var world = new World { UsesBackgroundWork = false };
        Maps.Define(world.Scenes);
        world.Scenes.Load("ruins", LoadMode.Additive);
        world.Step(0.02f);
        world.Step(0.02f);

        var root = world.FindTagged("Environment");
        Assert.NotNull(root);
        Assert.NotNull(root.FindBelow("alpha"));
        Assert.NotEmpty(root.GetAllBelow<ParticleSystem>());
        Assert.Equal(0, world.ErrorCount);
    }

    [Theory]
    [InlineData(Main.LOW_END, false, "LOW")]
    [InlineData(Main.MEDIUM_END, true, "HIGH")]
    [InlineData(Main.HIGH_END, true, "HIGH")]
    [InlineData(Main.ULTRA_END, true, "VERYHIGH")]
    public void LampsAndHazeFollowTheGraphicsLevel(int graphicsLevel, bool hasHaze, string lit)
    {
        using var world = new World { UsesBackgroundWork = false };
        world.Settings.SetInt("UserSelectedGFX", graphicsLevel);
        Maps.Define(world.Scenes);
        world.Scenes.Load("ruins", LoadMode.Additive);
        world.Step(0.02f);
        world.Step(0.02f);

        var quality = world.FindTagged("Environment")!.Get<qualitysettingScript>()!;
        Assert.Equal(hasHaze, quality.alphaObjs!.IsActive);
        foreach (var (level, lamps) in new[]
        {
            ("VERYHIGH", quality.pointLightsVERYHIGH_1), ("VERYHIGH", quality.pointLightsVERYHIGH_2), ("HIGH", quality.pointLightsHIGH_1),
            ("HIGH", quality.pointLightsHIGH_2), ("LOW", quality.lightForLowEnd_1), ("LOW", quality.lightForLowEnd_2),
        })
        {
            Assert.NotEmpty(lamps!.GetAllBelow<PointLight>());
            Assert.Equal(level == lit, lamps.IsActive);
        }
    }

    [Fact]
    public void TheDesertAlternatesBetweenItsTwoVersions()
    {
        using var world = new World { UsesBackgroundWork = false };
        Maps.Define(world.Scenes);
        var seen = new List<(bool, bool, bool)>();
        for (var load = 0; load < 3; load++)
        {
            world.Scenes.Load("desert");
            world.Step(0.02f);
            world.Step(0.02f);
            var looks = Maps.Get(Maps.Desert, isRich: true).Looks!.Value;
            seen.Add((world.FindTagged("Environment")!.Find("old")!.IsActive, StopsRays(looks.Old), StopsRays(looks.New)));
        }

        Assert.Equal([(false, false, true), (true, true, false), (false, false, true)], seen);

        static bool StopsRays(MapLook look)
        {
            var mesh = look.Pieces.Find(piece => !piece.IsSeeThrough)!.Mesh;
            var (a, b, c) = (mesh.Vertices[mesh.Indices[0]], mesh.Vertices[mesh.Indices[1]], mesh.Vertices[mesh.Indices[2]]);
            var (middle, aside) = ((a + b + c) / 3, Vector3.Normalize(Vector3.Cross(b - a, c - a)) * 0.01f);
            return !Maps.HasLineOfSight(Maps.Desert, middle - aside, middle + aside);
        }
    }

    private static IEnumerable<Vector3> Places(int map) => [.. Levels.Of(map).Near, .. Levels.Of(map).Far];
}
