using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>Builds the HUD of a match and binds it to its script.</summary>
public static partial class Hud
{
    /// <summary>Distance of the health bars and silhouettes from the edges of the window.</summary>
    private const float Edge = 48;

    /// <summary>
    /// Makes the HUD, the reticle in front of the camera, and the two texts that the match controller writes itself:
    /// the round's banner and the note about energy.
    /// </summary>
    public static InGameMenu Build(MultiplayerScript match, Camera mainCamera)
    {
        // Activated once all of it is there.
        var root = new SceneObject("HUD", active: false);
        var menu = root.Add<InGameMenu>();
        match.inGameMenuRefScript = menu;
        menu.multiplayerScriptRef = match;

        AddScopeQuad(menu, match, mainCamera);
        AddTube(menu, mainCamera.Object.Get<MultiPlayerCamera>()!, Ui.Canvas("Scope", 0, root));
        AddHurt(menu, Ui.Canvas("Hurt", 1, root));
        AddSight(menu, Ui.Canvas("Sight", 2, root));
        AddHealth(menu, Ui.Canvas("Health", 3, root));
        AddHits(menu, Ui.Canvas("Hits", 4, root));
        AddIntel(menu, Ui.Canvas("Intel", 4, root));
        AddScopeHint(menu, Ui.Canvas("ScopeHint", 4, root));
        AddControls(menu, Ui.Canvas("Controls", 5, root).Object);
        AddMessages(menu, match, Ui.Canvas("Messages", 6, root));
        AddRematch(menu, Ui.Canvas("Rematch", 6, root).Object);
        AddTutorial(menu, Ui.Canvas("Tutorial", 7, root));
        AddQuitPopup(menu, Ui.Canvas("Quit", 20, root).Object);
        AddSounds(menu, root);

        root.SetActive(true);
        return menu;
    }

    private static void AddSounds(InGameMenu menu, SceneObject root)
    {
        menu.primaryClickSound = Sound("PrimaryClick", Sounds.Click);
        menu.secondaryClick = Sound("SecondaryClick", Sounds.SoftClick);

        AudioSource Sound(string name, AudioClip clip) => new SceneObject(name, root).Add<AudioSource>(source => source.Clip = clip);
    }

    /// <summary>Hangs a part by its middle, so that it can turn and grow in place.</summary>
    private static T Spot<T>(this T part, Anchor anchor, float x, float y, float width, float height) where T : Component
    {
        part.Object.Rect!.At(anchor.ToVector(), new Vector2(x, y), new Vector2(width, height), new Vector2(0.5f));
        return part;
    }

    /// <summary>Gives a text an outline, so that it can be read over snow.</summary>
    private static Text Outlined(Text text)
    {
        text.Outline = 1.5f + text.Size * 0.02f;
        text.OutlineColor = Theme.Night.WithAlpha(0.6f);
        return text;
    }

    private static AnimationClip Fade(string name, float seconds, float from, float to) => new AnimationClip(name, seconds).Fade("", (0, from), (seconds, to));
}
