using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The narrator's tips on armour and parts of the gun, when one is chosen for the first time.
public sealed partial class logicScript
{
    public AudioSource tip_sfx = null!;

    // Heard in this visit to the menu.
    public bool tip_bullet;
    public bool tip_health;
    public bool tip_scope;
    public bool tip_clip;
    public bool tip_barrel;

    /// <summary>A tip may be due, and waits until the player can see the lobby.</summary>
    public bool playTipSoundAfterLoading;

    private static IReadOnlyDictionary<string, AudioClip> Narrator => Sounds.Narrator(Localization.CurrentLanguage);

    /// <summary>Plays the chosen part's tip: those on the gun once in a run of the game, the one on armour once in a visit to the menu.</summary>
    public void updateButtonTipSounds()
    {
        var main = Main.instance;
        var wasHeardInRun = false;
        switch (indexOfHit)
        {
            case MENU_BULLET:
                Tip("TIP_BULLET", ref tip_bullet, ref main.bullet_info);
                break;
            case MENU_BODY:
                Tip("TIP_BODY", ref tip_health, ref wasHeardInRun);
                break;
            case MENU_SCOPE:
                Tip("TIP_SCOPE", ref tip_scope, ref main.scope_info);
                break;
            case MENU_CLIP:
                Tip("TIP_CLIP", ref tip_clip, ref main.clip_info);
                break;
            case MENU_BARREL:
                Tip("TIP_BARREL", ref tip_barrel, ref main.Barrel_info);
                break;
        }
    }

    private void Tip(string line, ref bool wasHeard, ref bool wasHeardInRun)
    {
        if (wasHeard || wasHeardInRun)
            return;
        wasHeard = wasHeardInRun = true;
        Say(tip_sfx, line);
    }

    private static void Say(AudioSource voice, string line, float delay = 0)
    {
        voice.Clip = Narrator.GetValueOrDefault(line);
        voice.PlayDelayed(delay);
    }

    private void StepTips()
    {
        if (!upgradesPageOn && !gearPageOn)
            return;
        playTipSoundAfterLoading = IsCovered;
        if (!playTipSoundAfterLoading)
            updateButtonTipSounds();
    }
}
