using Vostrel.Engine;
using Vostrel.Game;

namespace Vostrel.Bench;

/// <summary>
/// Simulates a duel against the bot without running its frames: the game's own <see cref="BotAI"/> chooses its level and
/// when it shoots, the game's own tables decide the damage, and a <see cref="PlayerSkill"/> does the player's part.
/// </summary>
internal sealed class ComputedDuel(Main main, PlayerSkill skill, Random dice)
{
    private const int Rounds = 3, Needed = 2;

    /// <summary>Seconds of a round's banner and its kill cam.</summary>
    private const double BetweenRounds = 12;

    /// <summary>Minimum health after a hit that doesn't kill; the second for a player who is hit in the limbs.</summary>
    private const int Scratch = 10, ScratchOfLimbs = 5;

    private readonly BotAI _computer = Absent<BotAI>();
    private readonly MultiplayerScript _match = Absent<MultiplayerScript>();
    private readonly MultiPlayerCamera _eye = Absent<MultiPlayerCamera>();

    public float Sway { get; private set; }

    public (bool IsWon, double Seconds) Play()
    {
        var gun = Main.currentEquippedGunId;
        (_computer.mainScriptRef, _computer.multiplayerScriptRef) = (main, _match);
        _eye.SetScopeFOV();
        _match.opponentStanceId = Stances.OfComputer(Main.playerStats.totalWins, Main.playerStats.totalWins, World.Current.Random);
        _computer.SelectAILevelVer2();
        var limits = ScopeWear.SteadinessLimits(gun)!;
        var worn = Math.Min(Main.numMatchesStabilitySS[gun], ScopeWear.MaxWear);
        Sway = ScopeWear.Sway(worn, limits[Main.BestLevel(gun, Main.SCOPE, limits.Length - 1)], Main.currentFovSS).X;
        Main.playerPower = main.GetPowerLeft(gun);
        Main.playerMaxHealth = main.GetPlayerHealth();

        var (won, lost, time) = (0, 0, 0.0);
        for (var round = 0; round < Rounds && won < Needed && lost < Needed; round++)
        {
            _computer.NextKillTimeVer2();
            var (isWon, seconds) = PlayRound(gun);
            if (isWon)
            {
                won++;
                Main.playerStats.AddAvgWinRoundTime((float)seconds);
            }
            else
                lost++;
            time += seconds + BetweenRounds;
        }
        return (won == Needed, time);
    }

    private (bool IsWon, double Seconds) PlayRound(int gun)
    {
        var (own, others) = (Main.playerMaxHealth, Main.opponentMaxHealth);
        var (rounds, shots) = (main.GetCapacity(gun), 0);
        var next = skill.Find(dice) + skill.Aim;
        double theirs = _computer.nextKillTime;
        while (true)
        {
            if (next <= theirs)
            {
                others = Hurt(others, skill.Shoot(dice, Sway, Main.currentFovSS), MultiplayerScript.BarePercent, Main.playerPower, Main.OpponentArmorOwnedData, Scratch, Scratch);
                if (others <= 0)
                    return (true, next);
                rounds--;
                next += skill.Aim + (rounds > 0 ? main.GetFireRate(gun) : main.GetReloadTime(gun));
                rounds = rounds > 0 ? rounds : main.GetCapacity(gun);
            }
            else
            {
                own = Hurt(own, Struck(++shots), MultiplayerScript.ComputerPercent, Main.opponentPower, main.ArmorOwnedData, Scratch, ScratchOfLimbs);
                if (own <= 0)
                    return (false, theirs);
                // The bot never refills its magazine: once it is empty, each shot takes as long as a reload.
                _computer.aiCapacity--;
                theirs += MathF.Max(_computer.aiCapacity > 0 ? _computer.aiFireRate : _computer.aiReloadTime + BotAI.ExtraForPace(), BotAI.MinShotInterval);
            }
        }
    }

    private BodyArea? Struck(int shot)
    {
        var outcomes = BotAI.Outcomes(shot, Main.playerStats.totalWins);
        return outcomes[dice.Next(outcomes.Length)] switch
        {
            'H' => BodyArea.Head,
            'T' => BodyArea.Torso,
            'L' => BodyArea.Limbs,
            _ => null,
        };
    }

    private static int Hurt(int health, BodyArea? struck, int[] bare, int power, int[,] armour, int scratch, int scratchOfLimbs) => struck is { } area
        ? Ballistics.Spare(health - Ballistics.Damage(Ballistics.PercentThrough(area, bare[(int)area], armour), power), area == BodyArea.Limbs ? scratchOfLimbs : scratch)
        : health;

    /// <summary>A component of the match that never updates, since its object is inactive.</summary>
    private static T Absent<T>() where T : Component, new() => new SceneObject(typeof(T).Name, active: false).Add<T>();
}
