using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>A mission in the match scene: its people and the player's view of them.</summary>
public sealed class CMissionLoader : Component
{
    private const float TargetsHold = 8;

    public int MissionID;
    public List<CMissionNPC> lst_Of_NPC = [];
    public SceneObject CameraRefTransform = null!;
    public float Initial_FOV;

    internal MissionLighting Lighting = MissionLighting.Noon;

    /// <summary>Builds a mission, inactive until it is loaded.</summary>
    internal static CMissionLoader Build(MissionPlan plan)
    {
        var root = new SceneObject(plan.Mission.MissionName, active: false);
        return root.Add<CMissionLoader>(loader =>
        {
            loader.MissionID = plan.Mission.MissionID;
            loader.Initial_FOV = plan.FieldOfView;
            loader.Lighting = plan.Lighting;
            loader.CameraRefTransform = new SceneObject("Eye", root) { Position = plan.Eye, Euler = new(plan.Look, 0) };
            loader.lst_Of_NPC = [.. plan.Cast.Select(role => AddPerson(root, role))];
        });
    }

    private static CMissionNPC AddPerson(SceneObject root, MissionRole role)
    {
        var person = role.Kind switch
        {
            CMissionNPC.TypeOfNPC.ENEMY_ZOZADI => People.Sniper(parent: root),
            CMissionNPC.TypeOfNPC.ENEMY_TARGET => People.Target(root),
            CMissionNPC.TypeOfNPC.HOSTAGE => People.Hostage(root),
            _ => People.Civilian(role.Look, root),
        };
        var places = OnGround(role.Way);
        person.Position = places[0];
        person.LocalEuler = new(0, 180, 0);
        var getaway = Place(root, places[^1]);
        person.Add<WalkAgent>(agent => agent.Waypoints = Route(places));
        person.Add<CMissionNPCMovement>(movement =>
        {
            movement.waypoints = role.Waits ? [new(person, 1, CNPCWaypoints.animationType.IDLE)] : [.. Stroll(root, role, places)];
            movement.getawayPosition = getaway;
            if (role.DigsIn)
                movement.remainingDistanceTreshold = 0;
            if (role.Stop is { } stop)
                (movement.Stop, movement.StopSeconds) = (OnGround([stop])[0], stop.Pause);
            movement.Hideout = OnGround(role.Hideout);
        });
        var npc = person.Add<CMissionNPC>(npc => (npc.CurrentNPC, npc.CurrentAnimator) = (role.Kind, person.Get<Animator>()!));
        person.SetActive(true);
        return npc;
    }

    /// <summary>A path that leads through places in their order.</summary>
    internal static WaypointGraph Route(Vector3[] places) => new(places, [.. Enumerable.Range(1, places.Length - 1).Select(i => (i - 1, i))]);

    internal static Vector3[] OnGround(Waypoint[] points) =>
        [.. points.Select(point => new Vector3(point.X, Maps.GroundHeight(Maps.Mission, point.X, point.Z), point.Z))];

    private static IEnumerable<CNPCWaypoints> Stroll(SceneObject root, MissionRole role, Vector3[] places)
    {
        for (var i = 0; i < places.Length; i++)
        {
            if (i > 0)
                yield return Walk(places[i - 1], places[i]);
            if (role.Way[i].Pause > 0)
                yield return new(Place(root, places[i]), role.Way[i].Pause, CNPCWaypoints.animationType.IDLE);
        }
        // Those who leave together wait for one another.
        yield return new(Place(root, places[^1]), TargetsHold, CNPCWaypoints.animationType.IDLE);

        CNPCWaypoints Walk(Vector3 from, Vector3 to) =>
            new(Place(root, to), Vector3.Distance(from, to) / role.Pace, CNPCWaypoints.animationType.WALK);
    }

    private static SceneObject Place(SceneObject root, Vector3 place) => new("Place", root) { Position = place };
}
