using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The narrator, who speaks the player's language.
public sealed partial class MultiplayerScript
{
    // The Hindi lines: the higher its weight, the more often a line is heard.
    private static readonly (string Line, int Weight)[] HindiStart = [("START_1", 7), ("START_2", 5)];
    private static readonly (string Line, int Weight)[] HindiVictory = [("VICTORY_1", 12), ("VICTORY_2", 11), ("VICTORY_3", 10)];
    private static readonly (string Line, int Weight)[] HindiDefeat = [("DEFEAT_1", 8), ("DEFEAT_2", 7), ("DEFEAT_3", 6)];
    private static readonly (string Line, int Weight)[] HindiHead = [("HEADSHOT_1", 6), ("HEADSHOT_2", 5), ("HEADSHOT_3", 5), ("HEADSHOT_4", 6)];
    private static readonly (string Line, int Weight)[] HindiMiss = [("NEAR_MISS_1", 5), ("NEAR_MISS_2", 4), ("NEAR_MISS_3", 2)];
    private static readonly (string Line, int Weight)[] HindiKnee = [("KNEE_SHOT_1", 1), ("KNEE_SHOT_2", 1)];
    private static readonly (string Line, int Weight)[] HindiArm = [("ARM_SHOT_1", 1), ("ARM_SHOT_2", 1)];
    private static readonly (string Line, int Weight)[] HindiShot = [("ENEMY_FIRST_SHOT_1", 1), ("ENEMY_FIRST_SHOT_2", 1)];

    /// <summary>Only one line at a time: a new one cuts off the last.</summary>
    public AudioSource narrator = null!;

    /// <summary>Seconds before the narrator comments on a shot, so that the shot is heard first.</summary>
    private const float AfterShot = 0.7f;

    private string _voice = "English";

    /// <summary>Chooses the voice for this match.</summary>
    public void LangLogic() => _voice = Localization.CurrentLanguage;

    public void playStartVO() => Say("START", 4, HindiStart);

    /// <summary>Comments on the player's last hit, if there is a line for it. The kill cam shows where it struck.</summary>
    public void playHeadShotVO()
    {
        if (headShot)
            Say("HEADSHOT", 6, HindiHead);
        else if (legShot && hitstring[3..] is "Thighs" or "Shin" or "Shoe")
            playKneeVO();
        else if (legShot)
            playArmsVO();
    }

    public void playKneeVO() => Say("KNEE_SHOT", 4, HindiKnee);

    public void playArmsVO() => Say("ARM_SHOT", 2, HindiArm);

    public void playEnemyTakesFirstShotVO() => Say("PLAYER_SPOT_ENEMY", 2, HindiShot, AfterShot);

    public void playNearMissVO() => Say("NEAR_MISS", 4, HindiMiss);

    /// <summary>No victory line after a headshot, which has had a line of its own.</summary>
    public void playVictoryVO()
    {
        if (!headShot)
            Say("WIN", 11, HindiVictory);
    }

    public void playDefeatVO() => Say("LOSE", 7, HindiDefeat);

    /// <param name="count">How many lines of this kind there are. They are numbered from 1.</param>
    private void Say(string kind, int count, (string Line, int Weight)[] hindi, float delay = 0)
    {
        if (Main.useHindiAudios)
            Say("Hindi", Choose(hindi), delay);
        else if (!SoundSwitch.Voices.IsTurnedOff)
            Say(_voice, $"{kind}_{World.Random.Range(1, count + 1)}", delay);
    }

    private void Say(string voice, string line, float delay)
    {
        narrator.Clip = Sounds.Narrator(voice).GetValueOrDefault(line);
        if (narrator.Clip == null)
            Log.Write("No Audio Found -- ");
        else
            narrator.PlayDelayed(delay);
    }

    private string Choose((string Line, int Weight)[] lines)
    {
        var chance = World.Random.Range(0, lines.Sum(line => line.Weight));
        foreach (var (line, weight) in lines)
        {
            chance -= weight;
            if (chance < 0)
                return line;
        }
        return lines[^1].Line;
    }
}
