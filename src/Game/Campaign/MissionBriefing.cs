using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>What a mission is about, as the campaign and the mission itself tell it: goal, and who is who.</summary>
internal sealed class MissionBriefing : Component
{
    private const float PictureHeight = 84;

    /// <summary>In a caption, so that all kinds have room beside its buttons.</summary>
    private const float PersonWidth = 244;

    /// <summary>Brighter than <see cref="Theme.Bad"/>, in which small letters are hard to read.</summary>
    private static readonly Color Warning = Color.FromHex("ff8578");

    private static readonly (CMissionNPC.TypeOfNPC Kind, string Term, bool IsEnemy)[] Kinds =
    [
        (CMissionNPC.TypeOfNPC.ENEMY_TARGET, "Mission_Target", true),
        (CMissionNPC.TypeOfNPC.ENEMY_ZOZADI, "Mission_Sniper", true),
        (CMissionNPC.TypeOfNPC.HOSTAGE, "Mission_Hostage", false),
        (CMissionNPC.TypeOfNPC.CIVILIAN, "Mission_Worker", false),
    ];

    private Text _number = null!;
    private Text _name = null!;
    private Text _details = null!;
    private Text _hits = null!;
    private Text _time = null!;
    private readonly List<(CMissionNPC.TypeOfNPC Kind, SceneObject Card)> _people = [];

    public static MissionBriefing Add(SceneObject column) => column.Add<MissionBriefing>(briefing => briefing.Fill(column));

    /// <summary>Adds a row with whoever is in the mission.</summary>
    public static void AddPeople(SceneObject column, MissionPlan mission)
    {
        var row = PageKit.Line(column, PictureHeight + 24);
        foreach (var (kind, term, isEnemy) in Kinds)
        {
            if (mission.Has(kind))
                AddPerson(row, kind, term, isEnemy).Rect!.Sized(PersonWidth, 0);
        }
    }

    /// <summary>Adds a card for a mission that has just opened.</summary>
    public static void AddCard(SceneObject column, MissionPlan mission)
    {
        var face = Ui.Rectangle(column, Theme.Raised.WithAlpha(0.85f), "New mission").Sized(0, 268);
        face.CornerSize = Theme.CornerSize;
        face.Object.Choose(true);
        var parts = Ui.Column(face.Object, 4).Pad(28, 20).Object;
        PageKit.Label(parts, "", Theme.Body, Theme.Accent).Says("New mission");
        PageKit.Heading(parts, "", 64).Says(mission.Mission.MissionName);
        var people = PageKit.Line(parts, PictureHeight);
        foreach (var (kind, _, _) in Kinds)
        {
            if (mission.Has(kind))
                AddPicture(people, kind);
        }
    }

    public void Show(CMission mission)
    {
        _number.Value = $"{ScriptLocalization.Get("Mission")} {mission.MissionID + 1}";
        _name.Says(mission.MissionName);
        _details.Says(mission.MissionDetails);
        _hits.Value = $"{mission.TargetKills}";
        if (mission.CurrentTypeOfGame == CMissionGameManager.TypeOfGame.TIMER)
            _time.Value = TimeText.Clock(mission.MissionTime);
        else
            _time.Says("Until they leave");
        var plan = MissionPlans.Of(mission.MissionID)!;
        foreach (var (kind, card) in _people)
            card.SetActive(plan.Has(kind));
    }

    private void Fill(SceneObject column)
    {
        _number = PageKit.Heading(column, "", Theme.Small, Theme.Accent);
        _number.LetterSpacing = 0.1f;
        _name = PageKit.Heading(column, "", 64);
        _details = PageKit.Paragraph(column, "", Theme.Body, Theme.Ink);
        PageKit.Space(column, 2);

        var goals = PageKit.Line(column, 84);
        goals.Get<HorizontalLayout>()!.SharesLength = true;
        _hits = Goal(goals, "Mission_Hits", HudIcons.Scope);
        _time = Goal(goals, "Time", null);

        // Four beside each other would have no room for their names.
        var people = PageKit.Grid(column, 0, PictureHeight + 24);
        people.Get<GridLayout>()!.Columns = 2;
        foreach (var (kind, term, isEnemy) in Kinds)
            _people.Add((kind, AddPerson(people, kind, term, isEnemy)));
    }

    private static Text Goal(SceneObject row, string term, Sprite? icon)
    {
        var column = Ui.Column(row, 2, term).Object;
        PageKit.Label(column, "", Theme.Small, Theme.Muted).Says(term);
        var line = PageKit.Line(column, 44);
        if (icon != null)
            PageKit.Picture(line, icon, 32, Theme.Accent);
        return PageKit.Heading(line, "", Theme.Large);
    }

    private static void AddPicture(SceneObject row, CMissionNPC.TypeOfNPC kind) =>
        Ui.Picture(row, MissionSigns.Of(kind)).Sized(PictureHeight * 60 / 72, PictureHeight);

    private static SceneObject AddPerson(SceneObject row, CMissionNPC.TypeOfNPC kind, string term, bool isEnemy)
    {
        var face = Ui.Rectangle(row, Theme.Raised, term);
        face.CornerSize = Theme.CornerSize;
        var mark = Ui.Rectangle(face.Object, isEnemy ? Theme.Accent : Theme.Bad, "Mark");
        mark.Object.Rect!.Stretch(default, new(1, 0), default, new(0, 5));
        var line = Ui.Row(face.Object, 12).Pad(16, 12);
        line.Align = Anchor.Left;
        AddPicture(line.Object, kind);
        var texts = Ui.Column(line.Object, 2, "Texts").Grow();
        texts.Align = Anchor.Left;
        PageKit.Heading(texts.Object, "", Theme.Body).Says(term);
        PageKit.Label(texts.Object, "", Theme.Small, isEnemy ? Theme.Accent : Warning).Says(isEnemy ? "Mission_Counts" : "Mission_DontShoot");
        return face.Object;
    }
}
