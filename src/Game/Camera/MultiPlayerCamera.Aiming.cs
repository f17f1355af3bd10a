using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Mouse look: the captured mouse turns the view, or a drag while the pointer is free.
public sealed partial class MultiPlayerCamera
{
    /// <summary>Degrees that a pixel turns at speed 1, in a window 1080 pixels high.</summary>
    private const float DegreesPerPixel = 0.0167f;

    private const float ScopeSpeed = 0.3f;

    /// <summary>
    /// The binoculars' speed with the mouse, however fast it moves. What they show moves about as far as in a new scope, and a
    /// sweep of 4 cm at 800 dpi takes a beginner from one end of his view to the other.
    /// </summary>
    private const float MouseSpeed = 2;

    /// <summary>The steps of a drag's speed in the binoculars are meant for this many frames a second.</summary>
    private const float StepsPerSecond = 60;

    /// <summary>Degrees that the binoculars turn before they look for their limits again.</summary>
    private const float MaxTurn = 2;

    /// <summary>Key of the stored setting for aim sensitivity, a factor.</summary>
    public const string SensitivityKey = "AimSensitivity";

    /// <summary>The player has not turned the view in this round. Never read.</summary>
    public static bool notMovedYet = true;

    /// <summary>The view follows the hand: the captured mouse is aiming, or a drag is in progress.</summary>
    public bool touchDownStatus;

    public int fingerId = -1;
    public Vector2 firstPos;

    /// <summary>This frame's turn in yaw, and in pitch.</summary>
    public float rotVal;

    public float rotValX;

    /// <summary>The camera's position before the scope went up.</summary>
    public Vector3 centerPos;

    private readonly List<RayHit> _walls = [];

    /// <summary>Sideways movement of the hand in pixels for each step, smoothed over the last few frames.</summary>
    private float _handSpeed;

    private void processDeviceCamNavigation()
    {
        if (multiplayerScriptRef.scopeStatus)
        {
            NavigationByHand();
            // In the first lesson the scope comes up on the opponent: a beginner who aims a little beside him would see nothing but land.
            var hud = multiplayerScriptRef.inGameMenuRefScript;
            if (hud.tutorialInternalId == hud.TUT_TEXT_SCOPE_START && _camera.FieldOfView > 10)
            {
                Object.LookAt(multiplayerScriptRef.GetOpponentPosition() + 0.7f * Vector3.UnitY);
                ReadAngles();
            }
            RandomScopeEllipsoidMovement();
        }
        else
        {
            NavigationByHand();
            // Nothing else brings the eye back from where the scope's sway has left it: with each look it would wander farther off.
            if (Main.MissionBasedGamePlay)
                Object.Position = CMissionGameManager.instance.StartCamPos;
            centerPos = Object.Position;
            if (!Main.isSinglePlayer)
                Object.Position += jerkValue * Vector3.UnitY;
        }
    }

    private void NavigationByHand()
    {
        if (multiplayerScriptRef.roundStarted)
            return;

        rotVal = 0;
        rotValX = 0;
        var move = ReadHand();
        if (!touchDownStatus || MultiplayerScript.IsMissionOver)
            return;

        notMovedYet = false;
        if (multiplayerScriptRef.scopeStatus)
        {
            // A steady pill also doubles the zoom. The mouse then turns the view half as far, or aiming would get coarser and not finer.
            var zoom = World.Input.WantsCapture ? Math.Min(_camera.FieldOfView / Main.currentFovSS, 1) : 1;
            (rotVal, rotValX) = (move.X * DegreesPerPixel * ScopeSpeed * zoom, move.Y * DegreesPerPixel * ScopeSpeed * zoom);
        }
        else if (multiplayerScriptRef.binoCularStatus)
        {
            var speed = World.Input.WantsCapture ? MouseSpeed : DragSpeed(_handSpeed);
            (rotVal, rotValX) = (move.X * DegreesPerPixel * speed, move.Y * DegreesPerPixel * speed);
        }

        if (!multiplayerScriptRef.fireButtonClicked)
        {
            if (multiplayerScriptRef.scopeStatus)
                Apply(Main.MissionBasedGamePlay ? PanCamLogic() : default);
            else if (multiplayerScriptRef.binoCularStatus && !multiplayerScriptRef.reload)
                BinocularMovementByHand();
        }
    }

    /// <returns>How far the hand moved, in pixels of a window 1080 high; right and up are negative.</returns>
    private Vector2 ReadHand()
    {
        var input = World.Input;
        var isAiming = multiplayerScriptRef.scopeStatus || multiplayerScriptRef.binoCularStatus;
        var move = Vector2.Zero;
        if (input.WantsCapture)
        {
            touchDownStatus = isAiming;
            fingerId = -1;
            move = -input.PointerDelta;
        }
        else if (input.Touch is not { } touch || touch.Phase == TouchPhase.Ended)
        {
            touchDownStatus = false;
            fingerId = -1;
        }
        else
        {
            // A button that was already down when the pointer became free is no drag: it has no place to start from.
            touchDownStatus &= fingerId == touch.Finger;
            if (!touchDownStatus && isAiming && touch.Phase == TouchPhase.Began && !Ui.IsPointerOverWidget)
                (touchDownStatus, fingerId, firstPos) = (true, touch.Finger, touch.Position);
            if (touchDownStatus)
            {
                move = firstPos - touch.Position;
                firstPos = touch.Position;
            }
        }

        move *= Canvas.Reference.Y / World.Screen.Height * Stored.GetFloat(SensitivityKey, 1);
        var steps = Time.RealDelta * StepsPerSecond;
        if (steps > 0)
            _handSpeed = float.Lerp(_handSpeed, move.X / steps, 1 - MathF.Pow(0.6f, steps));
        return move;
    }

    /// <summary>A drag turns the binoculars faster the faster the hand moves, as the pointer soon ends at the window's edge.</summary>
    private static float DragSpeed(float pixels) => pixels switch
    {
        <= -20 => 5,
        <= -13 => 3.5f,
        < -0.1f => 2,
        <= 0.1f => 5,
        < 13 => 2,
        < 20 => 3,
        _ => 5.5f,
    };

    /// <summary>Turns the view. A limit stops it one way only, so that the player can always turn back.</summary>
    private void Apply((bool Left, bool Right, bool Up, bool Down) limits)
    {
        if (!(limits.Left && rotVal > 0 || limits.Right && rotVal < 0))
            camRotY += rotVal;
        if (!(limits.Up && rotValX > 0 || limits.Down && rotValX < 0))
            camRotX += rotValX;
        Turn(camRotX, -camRotY);
    }

    private void BinocularMovementByHand()
    {
        // In short steps, or a quick hand would leap over a limit.
        var steps = (int)(MathF.Max(MathF.Abs(rotVal), MathF.Abs(rotValX)) / MaxTurn) + 1;
        (rotVal, rotValX) = (rotVal / steps, rotValX / steps);
        for (var step = 0; step < steps; step++)
        {
            var limits = Main.MissionBasedGamePlay ? PanCamLogic() : FindLimits();
            Main.leftScreenLock |= limits.Left && rotVal > 0;
            Main.rightScreenLock |= limits.Right && rotVal < 0;
            Apply(limits);
        }
    }

    /// <returns>The limits that the view has reached. Up keeps it from turning down, and Down from turning up.</returns>
    internal (bool Left, bool Right, bool Up, bool Down) FindLimits()
    {
        var (left, right, up, down) = (false, false, false, false);
        var band = Main.thirtythreeOn ? "33" : Main.sixtySixOn ? "66" : "";
        World.Physics.RaycastAll(_camera.RayThrough(World.Screen.Center), 2000, 1 << ViewLimit.WallLayer, _walls);
        foreach (var wall in _walls)
        {
            var name = wall.Object.Name.AsSpan();
            // Ignore the other side's walls: they are behind the player, and would trap a view that the scope has left facing backwards.
            if (name.Contains("Enemy", StringComparison.Ordinal) == Main.playerServerStatus)
                continue;
            up |= name is "HorizontalDesert" or "HorizontalDesertEnemy";
            down |= name is "VerticalDesert" or "VerticalDesertEnemy";
            left |= IsEdge(name, "LeftDesert", band);
            right |= IsEdge(name, "RightDesert", band);
        }
        return (left, right, up, down);
    }

    private static bool IsEdge(ReadOnlySpan<char> name, ReadOnlySpan<char> edge, ReadOnlySpan<char> band)
    {
        if (!name.StartsWith(edge) || !name.EndsWith(band))
            return false;
        var between = name[edge.Length..^band.Length];
        return between.IsEmpty || between is "Enemy";
    }
}
