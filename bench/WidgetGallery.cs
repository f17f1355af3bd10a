using System.Globalization;
using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Bench;

/// <summary>A page to draw: the engine's widgets, and a card with some of them in each of the eight languages.</summary>
internal static class WidgetGallery
{
    private const float Edge = 48, Wide = 500, Gap = 20;

    private static readonly (string Language, string Heading, string Text, string Action, string Choice)[] Languages =
    [
        ("English", "Ready", "One breath, one round, one chance.", "Start the duel", "Sound"),
        ("Français", "Prêt", "Un souffle, une balle, une seule chance.", "Lancer le duel", "Son"),
        ("Español", "Listo", "Un respiro, una bala, una oportunidad.", "Iniciar el duelo", "Sonido"),
        ("Italiano", "Pronto", "Un respiro, un colpo, un'occasione.", "Inizia il duello", "Audio"),
        ("日本語", "準備完了", "ひと呼吸、一発、チャンスは一度だけ。", "決闘を始める", "サウンド"),
        ("Deutsch", "Bereit", "Ein Atemzug, ein Schuss, eine Chance.", "Duell beginnen", "Ton"),
        ("한국어", "준비 완료", "한 번의 호흡, 한 발, 단 한 번의 기회.", "결투 시작", "소리"),
        ("Русский", "Готов", "Один вдох, один выстрел, один шанс.", "Начать дуэль", "Звук"),
    ];

    public static void Add(SceneObject root)
    {
        var page = Ui.Canvas("Gallery", 0, root).Object;
        AddTitle(page);

        var left = Ui.Column(page, Gap, "Left").At(Anchor.TopLeft, Edge, -196, Wide, 560).Object;
        AddButtons(Card(left, "Buttons", 316));
        AddWriting(Card(left, "Text field", 224));

        var right = Ui.Column(page, Gap, "Right").At(Anchor.TopRight, -Edge, -48, Wide, 710).Object;
        AddChoices(Card(right, "Switches and sliders", 320));
        AddList(Card(right, "Scrolling list", 368));

        var languages = Ui.Row(page, 14, "Languages");
        languages.SharesLength = true;
        languages.Object.Rect!.Stretch(Vector2.Zero, Vector2.UnitX, new Vector2(Edge, 40), new Vector2(-Edge, 300));
        foreach (var language in Languages)
            AddLanguage(languages.Object, language);
    }

    private static void AddTitle(SceneObject page)
    {
        var mark = Ui.Rectangle(page, Theme.Accent, "Mark").At(Anchor.TopLeft, Edge, -56, 8, 96);
        mark.Corners = Corners.None;
        var title = Ui.Heading(page, "VOSTREL", Theme.Title).At(Anchor.TopLeft, Edge + 30, -44, 700, 80);
        title.LetterSpacing = 0.08f;
        title.Shadow = new Vector2(0, -3);
        var below = Ui.Label(page, "Two rifles. One valley. No second shot.", Theme.Body, Theme.Ink).At(Anchor.TopLeft, Edge + 32, -122, 700, 36);
        below.Shadow = new Vector2(0, -2);
    }

    /// <returns>The room below the card's heading.</returns>
    private static SceneObject Card(SceneObject column, string heading, float height)
    {
        var card = Ui.Panel(column, name: heading).Sized(Wide, height).Object;
        Ui.Heading(card, heading.ToUpperInvariant(), Theme.Small, Theme.Accent).At(Anchor.TopLeft, 28, -18, Wide - 56, 34).LetterSpacing = 0.1f;
        return Ui.Box(card, "Room").Fill(28, 26, 28, 66).Object;
    }

    private static void AddButtons(SceneObject room)
    {
        var pressed = 0;
        Button? play = null;
        play = Ui.Button(room, "Find an opponent", () =>
        {
            pressed++;
            play!.Label!.Value = string.Create(CultureInfo.InvariantCulture, $"Found {pressed}");
        }, ButtonLook.Primary).At(Anchor.TopLeft, 0, 0, 444, 76);
        Ui.Button(room, "Armoury").At(Anchor.TopLeft, 0, -92, 214, 60);
        Ui.Button(room, "Locked").At(Anchor.TopRight, 0, -92, 214, 60).IsInteractable = false;
        Ui.Button(room, "Leave", look: ButtonLook.Danger).At(Anchor.BottomLeft, 0, 0, 214, 56);
        Ui.IconButton(room, Theme.ArrowLeft).At(Anchor.BottomRight, -158, 0, 56, 56);
        Ui.IconButton(room, Theme.ArrowRight).At(Anchor.BottomRight, -79, 0, 56, 56);
        Ui.IconButton(room, Theme.Cross, look: ButtonLook.Quiet).At(Anchor.BottomRight, 0, 0, 56, 56);
    }

    private static void AddWriting(SceneObject room)
    {
        var answer = Ui.Label(room, "Codes have six digits.", Theme.Small, Theme.Muted);
        answer.At(Anchor.BottomLeft, 2, 0, 440, 32);
        var code = Ui.Field(room, "Enter a friend's code", text => answer.Value = text.Length == 6 ? "Looking for room " + text : "Codes have six digits.");
        code.TakesDigitsOnly = true;
        code.MaxLength = 6;
        code.At(Anchor.TopLeft, 0, 0, 300, 68);
        Ui.Button(room, "Join", () => answer.Value = code.Value.Length == 6 ? "Joining " + code.Value : "Codes have six digits.")
            .At(Anchor.TopRight, 0, 0, 130, 68);
    }

    private static void AddChoices(SceneObject room)
    {
        Ui.Label(room, "Music").At(Anchor.TopLeft, 0, -4, 300, 44);
        Slider? music = null;
        music = Ui.Switch(room, true, () => music!.Value = 1 - music.Value).At(Anchor.TopRight, 0, 0, 92, 48);
        Ui.Toggle(room, "Full screen", true).At(Anchor.TopLeft, 0, -66, 444, 44);

        Ui.Label(room, "Sensitivity").At(Anchor.TopLeft, 0, -126, 300, 40);
        var reading = Ui.Heading(room, "", Theme.Large, align: Anchor.Right).At(Anchor.TopRight, 0, -126, 140, 40);
        var charge = Ui.Bar(room, color: Theme.Good).At(Anchor.BottomLeft, 0, 0, 444, 10);
        charge.Fill();
        charge.Object.Parent!.Rect!.At(Anchor.BottomLeft, 0, 0, 444, 10);
        Show(0.65f);
        Ui.Slider(room, 0.65f, Show).At(Anchor.BottomLeft, 0, 22, 444, 44);

        void Show(float value)
        {
            reading.Value = Numbers.Percent((int)MathF.Round(value * 100));
            charge.FillAmount = value;
        }
    }

    private static void AddList(SceneObject room)
    {
        string[] rifles = ["Ardent 7", "Kestrel", "Longreach", "Northwind", "Palisade", "Sable", "Tarn", "Vesper"];
        var list = Ui.List(room).Fill();
        for (var i = 0; i < rifles.Length; i++)
        {
            var row = Ui.Button(list.Content!.Object, "", name: rifles[i]).Sized(400, 76);
            var face = row.Object;
            var track = Ui.Rectangle(face, Theme.Sunken, "Track").At(Anchor.Left, 16, 0, 44, 44);
            track.CornerSize = 22;
            var ring = Ui.Rectangle(face, Theme.Accent, "Power").At(Anchor.Left, 16, 0, 44, 44);
            ring.CornerSize = 22;
            ring.Fill = FillDirection.Radial;
            ring.FillAmount = 0.35f + i * 0.08f;
            var middle = Ui.Rectangle(face, Theme.Raised, "Middle").At(Anchor.Left, 22, 0, 32, 32);
            middle.CornerSize = 16;
            Ui.Heading(face, rifles[i], Theme.Body).Fill(78, 0, 120);
            Ui.Label(face, string.Create(CultureInfo.InvariantCulture, $"{620 + i * 45} m"), Theme.Small, Theme.Muted, Anchor.Right).Fill(200, 0, 20);
        }
    }

    private static void AddLanguage(SceneObject row, (string Language, string Heading, string Text, string Action, string Choice) texts)
    {
        var card = Ui.Panel(row, name: texts.Language);
        card.CornerSize = 18;
        card.Corners = Corners.TopRight;
        var inside = Ui.Box(card.Object).Fill(16, 16, 16, 12).Object;
        Ui.Label(inside, texts.Language, 20, Theme.Accent).Fill(bottom: 206);
        Ui.Heading(inside, texts.Heading, Theme.Large).Fill(bottom: 158, top: 28);
        Ui.Paragraph(inside, texts.Text, 20).Fill(bottom: 92, top: 78).MinSize = 15;
        var choice = Ui.Toggle(inside, texts.Choice, true).At(Anchor.BottomLeft, 0, 60, 176, 34);
        choice.Face!.At(Anchor.Left, 0, 0, 30, 30);
        choice.Object.Find("Label")!.Rect!.Fill(40);
        Ui.Button(inside, texts.Action).Object.Rect!.Stretch(Vector2.Zero, Vector2.UnitX, Vector2.Zero, new Vector2(0, 50));
    }
}
