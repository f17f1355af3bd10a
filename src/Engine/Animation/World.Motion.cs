namespace Vostrel.Engine;

// Steps walkers, animations, particles and sounds, between the scripts' frame steps and their late steps.
public sealed partial class World
{
    private readonly List<Component> _moving = [];

    public Physics Physics { get; } = new();
    public SoundState Sound { get; } = new();
    public List<ParticleSystem> ParticleSystems { get; } = [];
    public List<Trail> Trails { get; } = [];

    internal List<Animator> Animators { get; } = [];

    /// <summary>The clip players that have a clip running, hidden ones too.</summary>
    internal List<ClipPlayer> ClipPlayers { get; } = [];

    internal List<WalkAgent> WalkAgents { get; } = [];

    private void StepMotion(float delta)
    {
        foreach (var agent in Moving(WalkAgents))
            ((WalkAgent)agent).Step(delta);
        foreach (var animator in Moving(Animators))
        {
            if (animator.IsRunning)
                ((Animator)animator).Step(delta);
        }
        foreach (var player in Moving(ClipPlayers))
            ((ClipPlayer)player).Step(delta);
        ClipPlayers.RemoveAll(static player => !player.IsAlive || !player.IsPlaying());

        foreach (var particles in ParticleSystems)
            particles.Step(delta);
        foreach (var trail in Trails)
            trail.Step(delta);
        Sound.Step(Time.RealDelta);
    }

    /// <summary>A copy of the list to loop over, since clip events may change the real one.</summary>
    private List<Component> Moving<T>(List<T> components) where T : Component
    {
        _moving.Clear();
        for (var i = 0; i < components.Count; i++)
            _moving.Add(components[i]);
        return _moving;
    }
}
