using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Builds a question for when no game is running, as when the saved game can't be opened.</summary>
public static class Notice
{
    private const float Width = 1060, Edge = 64, AnswerWidth = 400;

    public static void Build(string text, params (string Text, Action Chosen)[] answers)
    {
        var page = Ui.Canvas("Notice").Object;
        Wordmark.Add(page, 64).At(Anchor.Center, 0, 300, 64 * Wordmark.Aspect, 64);
        var panel = Ui.Panel(page).At(Anchor.Center, 0, -20, Width, 420).Object;
        Ui.Paragraph(panel, text, Theme.Large, Theme.Ink, Anchor.Center).Fill(Edge, 160, Edge, 40).MinSize = Theme.Small;
        for (var i = 0; i < answers.Length; i++)
        {
            var x = (i - (answers.Length - 1) * 0.5f) * (AnswerWidth + 2 * Theme.Space);
            Ui.Button(panel, answers[i].Text, answers[i].Chosen, i == 0 ? ButtonLook.Primary : ButtonLook.Secondary)
                .At(Anchor.Bottom, x, 52, AnswerWidth, Theme.ButtonHeight);
        }
    }
}
