using System.Numerics;

namespace Vostrel.Engine.Tests;

public sealed class AnimationTests
{
    private readonly World _world = new(seed: 1);
    private readonly SceneObject _figure = new("figure");
    private readonly SceneObject _arm;

    public AnimationTests() => _arm = new SceneObject("arm", new SceneObject("body", _figure));

    [Fact]
    public void CurvesMeetTheirKeysAndNeverPassThem()
    {
        var clip = new AnimationClip("wave", 2).Move("arm", (0, 0, 0, 0), (1, 10, 0, 0), (1.5f, 10, 0, 0), (2, 4, 0, 0));
        var player = _figure.Add<ClipPlayer>().Add(clip);
        player.Play();
        var last = 0f;
        for (var i = 1; i <= 20; i++)
        {
            _world.Step(0.1f);
            var x = _arm.LocalPosition.X;
            Assert.InRange(x, 0, 10.001f);
            Assert.True(i > 10 || x > last);
            last = x;
            if (i == 10)
                Assert.Equal(10, x, 0.01f);
        }
        Assert.Equal(4, last, 0.01f);
        Assert.False(player.IsPlaying());
    }

    [Fact]
    public void ALoopingTurnGoesRoundEvenly()
    {
        _figure.Add<ClipPlayer>().Add(new AnimationClip("spin", 1, loops: true).Turn("arm", (0, 0, 0, 0), (1, 0, 360, 0))).Play();
        for (var i = 1; i <= 25; i++)
        {
            _world.Step(0.1f);
            Assert.Equal(0, Angles.Difference(i * 36, _arm.LocalEuler.Y), 0.1f);
        }
    }

    [Fact]
    public void AClipOnAHiddenObjectPlaysOnToItsEnd()
    {
        var events = new List<string>();
        var player = _figure.Add<ClipPlayer>()
            .Add(new AnimationClip("idle", 1, loops: true).Move("arm", (0, 1, 0, 0)))
            .Add(new AnimationClip("reload", 0.5f).Move("arm", (0, 2, 0, 0)).At(0, _ => events.Add("start")).At(0.5f, _ => events.Add("end")));
        player["reload"]!.Speed = 0.5f;
        player.Play("idle");
        _figure.SetActive(false);
        player.Play("reload");
        player.Play("missing");

        Assert.True(player.IsPlaying("reload"));
        Assert.False(player.IsPlaying("idle"));
        for (var i = 0; i < 9; i++)
            _world.Step(0.1f);
        Assert.True(player.IsPlaying("reload"));
        Assert.Equal(0.45f, player["reload"]!.Time, 0.001f);
        for (var i = 0; i < 3; i++)
            _world.Step(0.1f);
        Assert.False(player.IsPlaying());
        Assert.Equal(["start", "end"], events);
    }

    [Fact]
    public void ACrossFadeLeadsFromWhatIsSeenAndLetsGoOfTheRest()
    {
        _arm.LocalScale = new Vector3(3);
        var animator = Soldier();
        animator.Play("stand");
        _world.Step(0.1f);
        Assert.Equal(new Vector3(2), _arm.LocalScale);

        animator.CrossFade("crouch", 0.4f);
        _world.Step(0.1f);
        _world.Step(0.1f);
        Assert.Equal(5, _arm.LocalPosition.Y, 0.01f);
        Assert.Equal(2.5f, _arm.LocalScale.X, 0.01f);
        _world.Step(0.1f);
        _world.Step(0.11f);
        _world.Step(0.1f);
        Assert.Equal(10, _arm.LocalPosition.Y, 0.01f);
        Assert.Equal(3, _arm.LocalScale.X, 0.01f);
    }

    [Fact]
    public void AStateAskedForWhileHiddenStartsOnShowAndTheDefaultOneAfterThat()
    {
        var animator = Soldier();
        animator.DefaultState = "stand";
        _figure.SetActive(false);
        animator.Play("crouch");
        animator.Play("missing");
        _figure.SetActive(true);
        Assert.True(animator.IsIn("crouch"));
        Assert.Equal(10, _arm.LocalPosition.Y);

        animator.IsEnabled = false;
        _world.Step(0.1f);
        Assert.Equal(10, _arm.LocalPosition.Y);
        animator.IsEnabled = true;
        Assert.True(animator.IsIn("stand"));
    }

    [Fact]
    public void AHitPoseLastsAsLongAsItsParameterAndReturnsToTheIdleBefore()
    {
        var ended = new List<string>();
        var animator = Soldier();
        animator.Ended += ended.Add;
        animator.Play("fire");
        animator.SetBool("isHit", true);
        Assert.True(animator.IsIn("hit"));
        for (var i = 0; i < 10; i++)
            _world.Step(0.1f);
        Assert.Equal(["hit"], ended);
        Assert.True(animator.IsIn("hit"));
        animator.SetBool("isHit", false);
        Assert.True(animator.IsIn("stand"));

        animator.Play("fire");
        for (var i = 0; i < 6; i++)
            _world.Step(0.1f);
        Assert.Equal(["hit", "fire"], ended);
        Assert.True(animator.IsIn("stand"));
        animator.SetInt("walks", 1);
        Assert.True(animator.IsIn("crouch"));
    }

    [Fact]
    public void CopiesOfAFigureMoveApart()
    {
        Soldier().DefaultState = "stand";
        var copy = _figure.Copy();
        copy.Get<Animator>()!.Play("crouch");
        _world.Step(0.1f);
        Assert.Equal(0, _arm.LocalPosition.Y);
        Assert.Equal(10, copy.FindBelow("arm")!.LocalPosition.Y);
    }

    [Fact]
    public void ParticlesFlyFromWhereTheirObjectWasAndRunOut()
    {
        var dust = _figure.Add<ParticleSystem>(dust =>
        {
            (dust.Burst, dust.Capacity, dust.Life, dust.Speed) = (30, 50, (0.3f, 0.5f), (0, 0));
        });
        _figure.Position = new Vector3(1, 2, 3);
        dust.Play();
        dust.Emit(40);
        _figure.Position = Vector3.Zero;
        _world.Step(0.1f);
        Assert.Equal(50, dust.Live.Length);
        foreach (var particle in dust.Live)
            Assert.Equal(new Vector3(1, 2, 3), particle.Position);
        for (var i = 0; i < 5; i++)
            _world.Step(0.1f);
        Assert.Equal(0, dust.Live.Length);
    }

    [Fact]
    public void ParticlesFadeIn()
    {
        var smoke = _figure.Add<ParticleSystem>(smoke =>
            (smoke.Life, smoke.FadeIn, smoke.StartColor, smoke.EndColor) = ((1, 1), 0.2f, Color.White, Color.White));
        smoke.Emit(1);
        foreach (var alpha in (ReadOnlySpan<float>)[0.5f, 1, 1])
        {
            _world.Step(0.1f);
            Assert.Equal(alpha, smoke.Live[0].Color.A, 0.001f);
        }
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        Soldier().Play("stand");
        _figure.Add<ParticleSystem>(snow => (snow.Rate, snow.Loops, snow.PlaysAtStart) = (200, true, true));
        _figure.Add<Trail>();
        _figure.Add<AudioSource>(wind => (wind.Clip, wind.Loop, wind.PlaysAtStart) = (new AudioClip("wind", () => new short[4410]), true, true));
        _figure.Add<SphereCollider>();
        for (var i = 0; i < 100; i++)
            Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Frame();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100);

        void Frame()
        {
            _figure.Position += Vector3.UnitX;
            _world.Step(0.016f);
            _world.Physics.Raycast(new Ray(Vector3.Zero, Vector3.UnitX), 2000, 1, out _);
        }
    }

    private Animator Soldier() => _figure.Add<Animator>()
        .Add(new AnimationClip("stand", 1, loops: true).Move("body/arm", (0, 0, 0, 0)).Scale("body/arm", (0, 2)))
        .Add(new AnimationClip("crouch", 1, loops: true).Move("body/arm", (0, 0, 10, 0)))
        .Add(new AnimationClip("hit", 0.3f).Move("body/arm", (0, 0, 5, 0)))
        .Add("fire", new AnimationClip("fire", 0.5f).Move("body/arm", (0, 0, 6, 0)), next: "stand")
        .While("isHit", "hit")
        .When("walks", 1, "crouch");
}
