using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Greys out what does not answer while a lesson leads the player.</summary>
internal sealed class LessonGate : Behaviour
{
    private CanvasGroup _group = null!;

    /// <summary>Tells when a lesson needs it after all.</summary>
    public Func<logicScript, bool>? IsNeeded { get; set; }

    protected override void Created() => _group = Object.Get<CanvasGroup>() ?? Object.Add<CanvasGroup>();

    protected override void Enabled() => Follow();

    protected override void Frame() => Follow();

    private void Follow()
    {
        if (logicScript.instance.Alive() is { } menu)
            _group.IsInteractable = !menu.IsLedByLesson || IsNeeded?.Invoke(menu) == true;
    }
}
