using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>A notice that shows in every scene for as long as progress can't be saved.</summary>
public sealed class SavingNotice : Behaviour
{
    private const int Order = 900;

    private SceneObject _panel = null!;
    private Text _text = null!;

    public static void Build()
    {
        var canvas = Ui.Canvas("Saving", Order).Object;
        canvas.KeepAcrossScenes();
        canvas.Add<SavingNotice>();
    }

    public static string Term(StorageException? fault) =>
        fault?.Error == StorageError.DiskFull ? "Not saved disk full" : "Not saved";

    protected override void Created()
    {
        var panel = Ui.Panel(Object).At(Anchor.Bottom, 0, 4, 1000, 44);
        panel.TakesPointer = false;
        panel.BorderColor = Theme.Bad;
        _panel = panel.Object;
        _text = Ui.Label(_panel, "", align: Anchor.Center).Fill(32, 0, 32);
        _panel.SetActive(false);
    }

    protected override void Frame()
    {
        var fault = Stored.Fault;
        if (fault != null)
            _text.Says(Term(fault));
        // While the player aims, it would cover the bar that shows where shots come from.
        _panel.SetActive(fault != null && !World.Input.WantsCapture);
    }
}
