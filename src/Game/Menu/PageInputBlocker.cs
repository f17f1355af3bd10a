using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>
/// Some pages open a moment after their click, and whatever opened in between would lie over or under them.
/// For that moment an invisible sheet keeps pointer and keys from all pages and the top bar; dialogs lie above it.
/// On a page that sells, it also blocks clicks until the player can see the page: a double click must not buy anything.
/// </summary>
internal sealed class PageInputBlocker : Behaviour, IBackHandler
{
    /// <summary>Seconds. A request that waits for the player, as a fight does behind the store, must not lock the player out.</summary>
    private const float MaxHold = 1;

    private const float SecondsToSee = 0.5f;

    private logicScript _menu = null!;
    private SceneObject _sheet = null!;
    private float _held;
    private float _unseen;
    private bool _wasStoreOpen;

    public static void Add(logicScript menu)
    {
        var canvas = Ui.Canvas("Page input blocker", menu.topBarCanvas.Order + 1).Object;
        var sheet = Ui.Box(canvas, "Sheet").Object;
        sheet.Add<PointerArea>();
        canvas.Add<PageInputBlocker>(blocker => (blocker._menu, blocker._sheet) = (menu, sheet));
    }

    public bool GoBack() => _menu.IsPageDue && _held < MaxHold;

    protected override void LateFrame()
    {
        _held = _menu.IsPageDue ? _held + Time.Delta : 0;
        var isStoreOpen = _menu.inappCanvas is { Object.IsActive: true };
        _unseen = _menu.IsPageButtonBusy || (isStoreOpen && !_wasStoreOpen) ? SecondsToSee : _unseen - Time.Delta;
        _wasStoreOpen = isStoreOpen;
        _sheet.SetActive(_menu.IsPageDue ? _held < MaxHold : _unseen > 0);
    }
}
