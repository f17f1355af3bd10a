using System.Text;
using Vostrel.Engine;

namespace Vostrel.Game;

// A player without a name is asked for one before anything else.
public sealed partial class logicScript
{
    private const int MinNameLength = 2;

    public SceneObject nameEntryCanvas = null!;
    public InputField nameEntryField = null!;

    /// <summary>The name that is taken when the player types none.</summary>
    public Text placeholderText = null!;

    /// <summary>On for the Indian rank names, which are the same in every language.</summary>
    public Toggle RankNameToggle = null!;

    public SceneObject popupErrorForNameEntry = null!;
    internal Text NameError = null!;

    /// <summary>1 while the player types and the suggestion is hidden.</summary>
    private int inputState;

    private static bool HasName => Main.StoredName != Main.NoName && IsVisible(Main.StoredName);

    private static string SuggestedName => Stored.GetString("TmpPlayerName");

    public void duringEditName()
    {
        if (inputState != 0)
            return;
        inputState = 1;
        placeholderText.Value = "";
    }

    public void postEditName()
    {
        inputState = 0;
        if (nameEntryField.Value.Length == 0)
            placeholderText.Value = SuggestedName;
    }

    public void handleNameEntry()
    {
        Click();
        var name = new[] { nameEntryField.Value, placeholderText.Value, SuggestedName }.FirstOrDefault(text => text.Length >= MinNameLength);
        if (name == null)
            return;
        if (name.Length > Main.MaxNameLength)
        {
            RefuseName(ScriptLocalization.Get("Name too long", Main.MaxNameLength));
            return;
        }
        if (!IsVisible(name))
        {
            nameEntryField.Value = SuggestedName;
            RefuseName(ScriptLocalization.Get("Name unreadable", SuggestedName));
            return;
        }
        popupErrorForNameEntry.SetActive(false);

        Main.playerName = Main.StoredName = name;
        Stored.SetInt(RankNamesKey, RankNameToggle.IsOn ? 1 : 2);
        OnValueChanged(RankNameToggle.IsOn);
        COrvikNetworkManager.instance.Alive()?.UpdateProfile();
        nameEntryCanvas.SetActive(false);
        restoreNotAvailable();
    }

    public void handleNameEntryPopup()
    {
        popupErrorForNameEntry.SetActive(false);
        nameEntryField.Edit();
    }

    internal void OpenNameEntry()
    {
        // For a new player the suggestion is already typed in; a returning one finds it as the placeholder.
        if (Main.tutorialOn && SuggestedName.Length >= MinNameLength)
            nameEntryField.Value = SuggestedName;
        placeholderText.Value = SuggestedName;
        RankNameToggle.IsOn = Stored.GetInt(RankNamesKey) == 1;
        nameEntryCanvas.SetActive(true);
        BeginWelcome();
        // Behind the curtain, an impatient Enter would accept the suggestion unseen. The field gets the focus once that has lifted.
        if (!loadingCanvas.Object.IsActive)
            nameEntryField.Edit();
    }

    private void RefuseName(string reason)
    {
        popupErrorForNameEntry.SetActive(true);
        NameError.Value = reason;
    }

    /// <summary>A name needs at least one character that the font can draw, or nobody could read it.</summary>
    private static bool IsVisible(string name) =>
        name.EnumerateRunes().Any(letter => !Rune.IsWhiteSpace(letter) && World.Current.TextMeasurer.Has(FontFace.Display, letter));

    private void StepNameEntry()
    {
        // An N typed at the question whether to quit is an answer, no part of the name.
        if (!nameEntryCanvas.IsActive || loadingCanvas.Object.IsActive || UIManager.S_UIManager!.isShowingPage(UIPage.EUIPageId.QUIT_PAGE))
            return;
        if (popupErrorForNameEntry.IsActive)
        {
            if (World.Input.IsPressed(Key.Enter))
                handleNameEntryPopup();
            return;
        }
        if (!nameEntryField.IsEditing && World.Input.Typed.Any(IsOfName))
        {
            // A player who has left the field and goes on typing means his name, and no longer the suggestion.
            nameEntryField.Edit();
            if (nameEntryField.Value == SuggestedName)
                nameEntryField.Value = "";
            nameEntryField.Value += string.Concat(World.Input.Typed.Where(IsOfName));
        }
        if (nameEntryField.IsEditing)
            duringEditName();
        else
            postEditName();

        // With the keyboard's focus on the rank names, Space chooses one of them.
        bool IsOfName(char letter) => !char.IsControl(letter) && !(letter == ' ' && World.Interface.ShowsFocus);
    }
}
