using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game.Tests;

public sealed class MouseLookTests
{
    [Theory]
    [InlineData(true, 400)]
    [InlineData(true, 3000)]
    [InlineData(false, 200)]
    [InlineData(false, 600)]
    [InlineData(false, 1500)]
    public void AMouseMovementTurnsTheViewAlikeAtEveryFrameRate(bool isInScope, float pixels)
    {
        using var played = OpenView();
        if (isInScope)
            played.RaiseScope();

        var turns = new[] { 30, 60, 144 }.Select(rate => Turn(played, new Vector2(pixels, -pixels * 0.3f), rate)).ToArray();

        Assert.All(turns, turn => Assert.True(Vector2.Distance(turn, turns[1]) < turns[1].Length() * 0.03f, string.Join(", ", turns)));
        if (isInScope)
            Assert.Equal(pixels * 0.0167f * 0.3f, turns[1].X, 0.01f);
    }

    [Fact]
    public void ASteadyPillMakesTheMouseNoFasterOnScreen()
    {
        using var played = OpenView();
        played.RaiseScope();
        played.Play(3);
        var without = OnScreen();

        Main.steadyPillOn = true;
        played.Play(3);

        Assert.Equal(without, OnScreen(), without * 0.02f);

        float OnScreen() => Turn(played, new Vector2(100, 0), 60).X / Camera.Main!.FieldOfView;
    }

    [Fact]
    public void TheMouseTurnsTheBinocularsAsFarHoweverFastItMoves()
    {
        using var played = OpenView();
        var right = Turn(played, new Vector2(600, 0), 60).X;

        Assert.Equal(-right, Turn(played, new Vector2(-600, 0), 60).X, 0.1f);
        Assert.Equal(-right, Turn(played, new Vector2(0, 600), 60).Y, 0.1f);
        Assert.Equal(right / 10, Turn(played, new Vector2(60, 0), 60).X, 0.1f);
    }

    /// <summary>With a free pointer there is less room, so a quick drag turns the view farther.</summary>
    [Fact]
    public void AQuickDragTurnsTheBinocularsFartherThanASlowOne()
    {
        using var played = OpenView();
        played.World.Input.SetKey(Key.Alt, true);
        played.Play(0.1f);

        Assert.InRange(Drag(6) / Drag(60), 1.5f, 2.75f);

        float Drag(int frames)
        {
            const float Way = 300;
            var (input, middle) = (played.World.Input, played.World.Screen.Center);
            input.MovePointer(middle, Vector2.Zero);
            input.SetButton(0, true);
            played.World.Step(1 / 60f);
            var before = MultiPlayerCamera.instance.camRotY;
            for (var frame = 1; frame <= frames; frame++)
            {
                input.MovePointer(middle + Way * frame / frames * Vector2.UnitX, Vector2.Zero);
                played.World.Step(1 / 60f);
            }
            input.SetButton(0, false);
            played.Play(0.5f);
            return MultiPlayerCamera.instance.camRotY - before;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASweepWithinOneFrameEndsAtTheLimitAndCanBeTakenBack(bool isNearSide)
    {
        using var played = new QuietMatch(wins: 200, prepare: () => World.Current.Scenes.Loaded += (_, _) =>
            MultiplayerScript.instance.Alive()?.MAKE_PLAYER_OPPONENT = !isNearSide);
        Assert.Equal(isNearSide, Main.playerServerStatus);
        var eye = MultiPlayerCamera.instance;
        played.Until(() => !eye.multiplayerStartPosError);
        var ahead = isNearSide ? Vector3.UnitZ : -Vector3.UnitZ;

        foreach (var (way, limit) in new (Vector2, Func<bool>)[]
        {
            (Vector2.UnitX, () => eye.FindLimits().Right), (-Vector2.UnitX, () => eye.FindLimits().Left),
            (Vector2.UnitY, () => eye.FindLimits().Down), (-Vector2.UnitY, () => eye.FindLimits().Up),
        })
        {
            (eye.camRotX, eye.camRotY) = (8, isNearSide ? 0 : 180);
            Sweep(Vector2.Zero);
            Sweep(way * 2000);
            Assert.True(limit() && Vector3.Dot(eye.Object.Forward, ahead) > 0, $"{way}: {eye.Object.Euler}");
        }

        // The scope has no limits, and may leave the view facing backwards, between the other side's walls. A sweep still brings it back.
        (eye.camRotX, eye.camRotY) = (8, isNearSide ? 180 : 0);
        Sweep(Vector2.Zero);
        Sweep(Vector2.UnitX * 4000);
        Assert.True(Vector3.Dot(eye.Object.Forward, ahead) > 0, $"{eye.Object.Euler}");

        void Sweep(Vector2 pixels)
        {
            played.World.Input.MovePointer(played.World.Screen.Center, pixels);
            played.Play(0.5f);
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(-1, false)]
    [InlineData(1, true)]
    public void ALockMarksTheEndOfTheViewForAMoment(int way, bool isFirstLesson)
    {
        using var played = new QuietMatch();
        played.Until(() => !MultiPlayerCamera.instance.multiplayerStartPosError);
        Main.tutorialOn = isFirstLesson;
        var (reached, other) = way > 0 ? (played.Hud.rightLimit, played.Hud.leftLimit) : (played.Hud.leftLimit, played.Hud.rightLimit);

        played.World.Input.MovePointer(played.World.Screen.Center, new Vector2(way * 3000, 0));
        played.Play(0.2f);
        Assert.Equal((1, 0), (Strength(reached), Strength(other)));

        // No lock is shown while the view turns back.
        played.Play(1);
        played.World.Input.MovePointer(played.World.Screen.Center, new Vector2(way * -100, 0));
        played.Play(0.2f);
        Assert.Equal((0, 0), (Strength(reached), Strength(other)));

        static float Strength(Animator sign) => sign.Object.Get<CanvasGroup>()!.Alpha;
    }

    /// <summary>A button that was already down when the pointer became free has no point to drag from.</summary>
    [Fact]
    public void APointerSetFreeWithItsButtonDownDoesNotTurnTheView()
    {
        using var played = OpenView();
        var input = played.World.Input;
        input.MovePointer(played.World.Screen.Center, Vector2.Zero);
        input.SetButton(0, true);
        played.Play(0.1f);
        var view = MultiPlayerCamera.instance.Object.Rotation;

        input.SetKey(Key.Alt, true);
        played.Play(0.1f);
        input.MovePointer(new Vector2(40, 40), Vector2.Zero);
        played.Play(0.1f);

        Assert.Equal(view, MultiPlayerCamera.instance.Object.Rotation);
    }

    /// <summary>A match without the walls that end the view.</summary>
    private static QuietMatch OpenView()
    {
        var played = new QuietMatch();
        played.Match.lockPlanes!.SetActive(false);
        return played;
    }

    /// <summary>Moves the mouse for half a second, slowly at both ends, and turns back.</summary>
    /// <returns>Degrees to the right and down.</returns>
    private static Vector2 Turn(QuietMatch played, Vector2 pixels, int framesPerSecond)
    {
        var eye = MultiPlayerCamera.instance;
        var (start, pitch, yaw) = (eye.Object.Rotation, eye.camRotX, eye.camRotY);
        var done = 0f;
        for (var frame = 1; frame <= framesPerSecond; frame++)
        {
            var share = Math.Min(frame * 2f / framesPerSecond, 1);
            var eased = share * share * (3 - 2 * share);
            played.World.Input.MovePointer(played.World.Screen.Center, pixels * (eased - done));
            done = eased;
            played.World.Step(1f / framesPerSecond);
        }
        var turn = new Vector2(Around(yaw - eye.camRotY), Around(eye.camRotX - pitch));
        eye.Object.Rotation = start;
        (eye.camRotX, eye.camRotY) = (pitch, yaw);
        return turn;

        static float Around(float angle) => MathF.IEEERemainder(angle, 360);
    }
}
