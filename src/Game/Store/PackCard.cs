using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Something on offer: what and how much, a note on it, and below that the button that gets it.</summary>
internal sealed class PackCard : Component
{
    public const float Width = 470, Height = 328;

    /// <summary>How much larger than drawn the goods are shown.</summary>
    private const float Scale = 1.45f;

    private Func<string> _amount = null!;
    private Func<string> _note = null!;
    private Func<string> _price = null!;
    private Text _amountText = null!;
    private Text _priceText = null!;

    public Text Note { get; private set; } = null!;
    public Button Button { get; private set; } = null!;

    /// <param name="icon">One of <see cref="Goods"/>.</param>
    /// <param name="currency">Null when the price says it itself.</param>
    /// <param name="look">Of the button. What recommends a primary offer is written larger.</param>
    public static PackCard Add(
        SceneObject cards, Sprite icon, Func<string> amount, Func<string> note, Func<string> price, Action<SceneObject> buy,
        Sprite? currency = null, ButtonLook look = ButtonLook.Primary)
    {
        var column = PageKit.Card(cards, "Pack");
        return column.Add<PackCard>(card =>
        {
            (card._amount, card._note, card._price) = (amount, note, price);
            var goods = PageKit.Line(column, icon.Size.Y * Scale);
            Ui.Picture(goods, icon).Sized(icon.Size.X * Scale, icon.Size.Y * Scale);
            var texts = Ui.Column(goods, 4, "Texts").Grow();
            texts.Align = Anchor.Left;
            card._amountText = PageKit.Heading(texts.Object, "", 48);
            // "650.000 monedas" in a narrow window.
            card._amountText.MinSize = Theme.Small;
            card.Note = look == ButtonLook.Primary && note() != ""
                ? PageKit.Heading(texts.Object, "", Theme.Large, Theme.Good).Sized(0, 33)
                : PageKit.Label(texts.Object, "", Theme.Small, Theme.Good);
            // "Más del 22% de descuento" there.
            card.Note.MinSize = 14;
            PageKit.Spring(column);
            if (currency == null)
            {
                card.Button = Ui.Button(column, " ", logicScript.Click, look, name: "Buy");
                card._priceText = card.Button.Label!;
            }
            else
            {
                var tag = PageKit.Price(column, "BUY", currency, "", () => { }, look);
                (card.Button, card._priceText) = (tag.Button, tag.Amount);
            }
            card.Button.Clicked += () => buy(card.Button.Object);
            card.Write();
        });
    }

    /// <summary>Writes the texts again: prices change with the game data, and words with the language.</summary>
    public void Write()
    {
        _amountText.Value = _amount();
        Note.Value = _note();
        _priceText.Value = _price();
    }
}
