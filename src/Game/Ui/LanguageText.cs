using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Keeps a text in the player's language: it is written whenever it comes into view or the language changes.</summary>
public sealed class LanguageText : Component
{
    public string Term
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                Write();
        }
    } = "";

    /// <summary>Writes every text in view again, after a change of language.</summary>
    public static void RefreshAll()
    {
        foreach (var canvas in World.Current.Canvases)
        {
            foreach (var text in canvas.Object.GetAllBelow<LanguageText>())
                text.Write();
        }
    }

    protected override void Enabled() => Write();

    private void Write() => Object.Get<Text>()!.Value = ScriptLocalization.Get(Term);
}

public static class LanguageTexts
{
    /// <summary>Binds the text to a term, so that it follows the player's language.</summary>
    public static Text Says(this Text text, string term)
    {
        if (text.Object.Get<LanguageText>() is { } known)
            known.Term = term;
        else
        {
            // A closure is allocated where its variable is declared: here, so that further calls for the same text allocate nothing.
            var first = term;
            text.Object.Add<LanguageText>(added => added.Term = first);
        }
        return text;
    }
}
