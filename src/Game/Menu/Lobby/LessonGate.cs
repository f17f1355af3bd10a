using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Greys out a button, or a row of them, while a lesson of the tutorial leads the player.</summary>
internal sealed class LessonGate : Behaviour
{
    private Button? _button;
    private CanvasGroup? _group;

    /// <summary>Returns true when the running lesson needs the button after all.</summary>
    public Func<logicScript, bool>? IsNeeded { get; set; }

    protected override void Created()
    {
        _button = Object.Get<Button>();
        if (_button == null)
            _group = Object.Add<CanvasGroup>();
    }

    protected override void Enabled() => Follow();

    protected override void Frame() => Follow();

    private void Follow()
    {
        if (logicScript.instance.Alive() is not { } menu)
            return;
        var answers = !menu.IsLedByLesson || IsNeeded?.Invoke(menu) == true;
        _button?.IsInteractable = answers;
        _group?.IsInteractable = answers;
    }
}
