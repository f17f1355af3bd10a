using System.Numerics;

namespace Vostrel.Engine.Tests;

public sealed class LifeCycleTests : IDisposable
{
    private readonly World _world = new(seed: 1);

    public void Dispose()
    {
        _world.Dispose();
        Assert.Equal(0, _world.ErrorCount);
    }

    [Fact]
    public void AScriptLivesThroughItsStepsInOrder()
    {
        var log = new List<string>();
        var item = new SceneObject("a", active: false);
        var script = item.Add<Witness>(witness => witness.Log = log);
        _world.Step(0.1f);
        Assert.Empty(log);

        item.SetActive(true);
        Assert.Equal(["a created", "a enabled"], log);
        _world.Step(0.1f);
        _world.Step(0.1f);
        script.IsEnabled = false;
        _world.Step(0.1f);
        script.IsEnabled = true;
        item.Destroy();
        Assert.Equal(script, script.Alive());
        _world.Step(0.1f);
        Assert.Null(script.Alive());
        Assert.Equal(
            [
                "a created", "a enabled", "a first", "a frame", "a late", "a frame", "a late",
                "a disabled", "a enabled", "a frame", "a late", "a disabled", "a destroyed",
            ],
            log);
    }

    [Fact]
    public void WhatIsSwitchedOnDuringAFrameStepsFromTheNextOne()
    {
        var log = new List<string>();
        var later = new SceneObject("later", active: false);
        new SceneObject("child", later).Add<Witness>(witness => witness.Log = log);
        new SceneObject("first").Add<Witness>(witness => witness.OnFrame = () => later.SetActive(true));

        _world.Step(0.1f);
        Assert.Equal(["child created", "child enabled"], log);
        _world.Step(0.1f);
        Assert.Equal(["child created", "child enabled", "child first", "child frame", "child late"], log);
    }

    [Fact]
    public void TypesStepInTheWorldsOrderWheneverTheyWereMade()
    {
        var log = new List<string>();
        _world.StepOrder = [typeof(Leader)];
        new SceneObject("second").Add<Witness>(witness => witness.OnFrame = () => log.Add("second"));
        new SceneObject("third").Add<Witness>(witness => witness.OnFrame = () => log.Add("third"));
        new SceneObject("leader").Add<Leader>(leader => leader.OnFrame = () => log.Add("leader"));
        _world.Step(0.1f);
        Assert.Equal(["leader", "second", "third"], log);
    }

    [Fact]
    public void ACopyRefersToItsOwnPartsAndWakesOnItsOwn()
    {
        var template = new SceneObject("template", active: false) { Layer = 3, Tag = "Player" };
        var part = new SceneObject("part", template) { LocalPosition = new Vector3(0, 2, 0) };
        var outside = new SceneObject("outside");
        var log = new List<string>();
        part.Add<Witness>(witness =>
        {
            witness.Log = log;
            (witness.One, witness.Some, witness.More) = (part, [template, outside], [part]);
        });

        var copy = template.Copy(active: true);
        copy.Position = new Vector3(10, 0, 0);
        var twin = copy.Find("part")!.Get<Witness>()!;

        Assert.Equal(["part created", "part enabled"], twin.Log);
        Assert.Empty(log);
        Assert.Equal(copy.Find("part"), twin.One);
        Assert.Equal([copy, outside], twin.Some);
        Assert.Equal([copy.Find("part")!], twin.More);
        Assert.Equal(part, part.Get<Witness>()!.One);
        Assert.Equal(new Vector3(10, 2, 0), twin.Object.Position);
        Assert.Equal(3, twin.Object.Layer);
        Assert.Equal(copy, _world.FindTagged("Player"));
    }

    [Fact]
    public void CoroutinesEndWithTheirObjectEvenWhenItComesBackAtOnce()
    {
        var log = new List<string>();
        var item = new SceneObject("owner");
        var owner = item.Add<Witness>();
        _world.Coroutines.Start(Count(log), owner);
        Assert.Equal(["0"], log);
        _world.Step(0.1f);
        _world.Step(0.1f);
        Assert.Equal(["0", "1", "2"], log);

        item.SetActive(false);
        item.SetActive(true);
        _world.Step(0.1f);
        Assert.Equal(3, log.Count);

        static IEnumerator<Wait> Count(List<string> log)
        {
            for (var i = 0; ; i++)
            {
                log.Add($"{i}");
                yield return Wait.Frame;
            }
        }
    }

    [Fact]
    public void TweensRunWhileHiddenAndEndQuietlyWithTheirTarget()
    {
        var item = new SceneObject("moved", active: false);
        var done = 0;
        _world.Tweens.MoveLocal(item, new Vector3(4, 0, 0), 0.4f).Then(() => done++);
        _world.Tweens.Call(0.25f, () => done += 10, item);
        for (var i = 0; i < 2; i++)
            _world.Step(0.1f);
        Assert.Equal(2, item.LocalPosition.X, 0.01f);
        item.DestroyNow();
        for (var i = 0; i < 4; i++)
            _world.Step(0.1f);
        Assert.Equal(0, done);
    }

    [Fact]
    public void AnActionThatPostsItselfRunsOnceAFrame()
    {
        var runs = 0;
        _world.Post(Again);
        _world.Step(0.1f);
        _world.Step(0.1f);
        Assert.Equal(2, runs);

        void Again()
        {
            runs++;
            _world.Post(Again);
        }
    }

    private class Witness : Behaviour
    {
        public List<string>? Log;
        public Action? OnFrame;
        public SceneObject? One;
        public SceneObject[] Some = [];
        public List<SceneObject> More = [];

        protected override void Created() => Note("created");
        protected override void Enabled() => Note("enabled");
        protected override void FirstFrame() => Note("first");
        protected override void LateFrame() => Note("late");
        protected override void Disabled() => Note("disabled");
        protected override void Destroyed() => Note("destroyed");

        protected override void Frame()
        {
            Note("frame");
            OnFrame?.Invoke();
        }

        private void Note(string what) => Log?.Add($"{Object.Name} {what}");
    }

    private sealed class Leader : Witness;
}
