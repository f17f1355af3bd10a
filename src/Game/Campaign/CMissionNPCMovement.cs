using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>A waypoint on somebody's path, the seconds that it takes him to get there, and whether he walks.</summary>
public sealed record CNPCWaypoints(SceneObject startPosition, float duration, CNPCWaypoints.animationType currentAnimationType)
{
    public enum animationType
    {
        IDLE,
        WALK,
    }
}

/// <summary>Leads somebody along his way until the first shot; then he runs to where he is safe.</summary>
public sealed class CMissionNPCMovement : Behaviour
{
    private const string State = "animstate";
    private const float FlightSpeed = 20, FlightTurn = 300, FlightAnimationSpeed = 1.75f;

    /// <summary>What a fleeing man's speed gains in a second. At full speed from the start, he would vanish from the scope.</summary>
    private const float FlightStart = 8;

    public CNPCWaypoints[] waypoints = [];
    public Vector3[] startPositions = [];

    /// <summary>The waypoint that he walks to.</summary>
    public int currentWaypointIndex;

    public CMissionNPC? npc;
    public Animator? npcAnimator;
    public WalkAgent agent = null!;
    public SceneObject getawayPosition = null!;
    public Vector3 hidingPos;

    /// <summary>He flees.</summary>
    public bool enableAgent;

    public bool journeyHasEnded;

    /// <summary>How far he has come on the current stretch, from 0 to 1.</summary>
    public float waypointTimer;

    public Vector3 startPos;
    public Vector3 endPos;
    public float timeForAnimation;

    /// <summary>A target that counts as escaped in this frame.</summary>
    public bool reachedFinalPos;

    public float remainingDistanceTreshold = 2;

    /// <summary>Degrees a second.</summary>
    public float lookAtSpeed;

    /// <summary>Where he stops on his flight, once, and for how many seconds; null runs through.</summary>
    internal Vector3? Stop;
    internal float StopSeconds;

    /// <summary>The waypoints of the path out of sight.</summary>
    internal Vector3[] Hideout = [];

    /// <summary>He has stopped on his flight and is about to run on.</summary>
    internal bool HasStopped => enableAgent && Stop != null && HasArrived;

    private bool HasArrived => !agent.IsPathPending && agent.RemainingDistance <= 0;

    public void InitPath()
    {
        startPos = Object.Position;
        endPos = startPositions[currentWaypointIndex];
        var waypoint = waypoints[currentWaypointIndex];
        timeForAnimation = waypoint.duration;
        npcAnimator?.SetInt(State, (int)waypoint.currentAnimationType);
        lookAtSpeed = Vector3.Distance(startPos, endPos) * 25;
    }

    public void SimulateWaypoints()
    {
        if (journeyHasEnded)
            return;
        if (waypointTimer >= 1)
        {
            waypointTimer = 0;
            if (++currentWaypointIndex < waypoints.Length)
                InitPath();
            else
            {
                journeyHasEnded = true;
                npcAnimator?.SetInt(State, (int)CNPCWaypoints.animationType.IDLE);
            }
            return;
        }

        Object.Position = Vector3.Lerp(startPos, endPos, Math.Clamp(waypointTimer, 0, 1));
        waypointTimer += Time.Delta / timeForAnimation;
        var ahead = endPos - Object.Position;
        if (ahead.LengthSquared() > 1e-6f)
            Object.Rotation = Angles.RotateTowards(Object.Rotation, Angles.Look(ahead), lookAtSpeed * Time.Delta);
    }

    public void CheckForDestinationEnd()
    {
        if (npc?.CurrentNPC != CMissionNPC.TypeOfNPC.ENEMY_TARGET)
            return;
        if (enableAgent)
            reachedFinalPos = Stop == null && !agent.IsPathPending && agent.RemainingDistance < remainingDistanceTreshold;
        else
            reachedFinalPos = currentWaypointIndex == waypoints.Length - 1 && Vector3.Distance(hidingPos, Object.Position) < remainingDistanceTreshold;
    }

    public void ShootLogic()
    {
        var refuge = Stop ?? hidingPos;
        // Somebody who is there already hears nothing new.
        if (enableAgent && HasArrived && agent.Destination == refuge)
            return;
        if (!enableAgent || HasArrived)
            agent.Speed = 0;
        agent.IsEnabled = true;
        agent.Destination = refuge;
        agent.AngularSpeed = FlightTurn;
        if (npcAnimator is { } animator)
        {
            animator.Speed = FlightAnimationSpeed;
            animator.SetInt(State, (int)CNPCWaypoints.animationType.WALK);
            if (!animator.IsIn(People.Running))
                animator.CrossFade(People.Running, 0.2f);
        }
        enableAgent = true;
    }

    /// <summary>Sends him to his hideout, if he has one, where he stays out of the player's sight.</summary>
    internal void Hide()
    {
        if (Hideout.Length == 0)
            return;
        Stop = null;
        agent.Waypoints = CMissionLoader.Route(Hideout);
        hidingPos = Hideout[^1];
    }

    /// <summary>Seconds until he is out of reach if no shot scares him or, at a stop on his flight, until he runs on.</summary>
    internal float SecondsLeft
    {
        get
        {
            if (HasStopped)
                return StopSeconds;
            // The last stretch begins where he is safe.
            if (currentWaypointIndex >= waypoints.Length - 1)
                return 0;
            var seconds = (1 - waypointTimer) * timeForAnimation;
            for (var i = currentWaypointIndex + 1; i < waypoints.Length - 1; i++)
                seconds += waypoints[i].duration;
            return seconds;
        }
    }

    internal void Halt() => IsEnabled = agent.IsEnabled = false;

    protected override void Created()
    {
        agent = Object.Get<WalkAgent>()!;
        agent.IsEnabled = false;
    }

    protected override void FirstFrame()
    {
        npc = Object.Get<CMissionNPC>();
        npcAnimator = npc?.CurrentAnimator;
        startPositions = [.. waypoints.Select(waypoint => waypoint.startPosition.Position)];
        hidingPos = getawayPosition.Position;
        InitPath();
    }

    protected override void Frame()
    {
        // Nobody gets away while the player reads the briefing.
        if (!CMissionGameManager.instance.StartMission)
            return;
        if (!enableAgent)
            SimulateWaypoints();
        else if (HasArrived)
            Rest();
        else
            agent.Speed = Math.Min(agent.Speed + FlightStart * Time.Delta, FlightSpeed);
        CheckForDestinationEnd();
    }

    /// <summary>Stops the running animation of somebody who has arrived, and has him run on when a stop is over.</summary>
    private void Rest()
    {
        npcAnimator?.Speed = 1;
        npcAnimator?.SetInt(State, (int)CNPCWaypoints.animationType.IDLE);
        if (npc?.CurrentNPC == CMissionNPC.TypeOfNPC.ENEMY_ZOZADI)
        {
            var player = Angles.Look(CMissionGameManager.instance.StartCamPos - Object.Position);
            Object.Rotation = Angles.RotateTowards(Object.Rotation, player, FlightTurn * Time.Delta);
        }
        if (Stop == null || (StopSeconds -= Time.Delta) > 0)
            return;
        Stop = null;
        ShootLogic();
    }
}
