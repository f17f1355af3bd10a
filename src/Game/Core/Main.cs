using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>
/// The game manager: one object that outlives every scene and holds what the whole game shares,
/// from the player's belongings to the match being played. Each subject has a file of its own.
/// </summary>
public sealed partial class Main : Behaviour
{
    /// <summary>A player who has minimised a duel against another player for this many seconds leaves it.</summary>
    private const double AwayTimeout = 5;

    /// <summary>The singleton.</summary>
    public static Main instance = null!;

    public static PlayerStats playerStats = null!;
    public static Achievements achievements = null!;

    /// <summary>Voice-over in Hindi.</summary>
    public static bool useHindiAudios;

    public static float aspectRatio;

    /// <summary>The start-up is over, and the manager's frames begin.</summary>
    public bool hasCalledStart;

    /// <summary>The window was minimised during a duel against another player.</summary>
    public bool gamePaused;
    public DateTime pauseTime;

    /// <summary>The player has minimised a duel, and will be told if it ends in the meantime.</summary>
    private bool _hasLeftDuel;

    protected override void Created() => DoInit();

    protected override void Enabled()
    {
        if (instance == this)
            World.Scenes.Loaded += SceneLoaded;
    }

    protected override void Disabled() => World.Scenes.Loaded -= SceneLoaded;

    protected override void FirstFrame()
    {
        aspectRatio = World.Screen.Aspect;
        tempDict = [];
        MAX_FUEL_COUNT = maxFuelCount;
        Stored.SetInt("GCL", 0);

        playerStats = new PlayerStats();
        achvRef = new achvScript();
        achievements = new Achievements();
        achievements.setUpRanNameArrays();
        CreateDailyMissions();

        logEvent("GAME_LAUNCH", 0);
    }

    protected override void Frame()
    {
        FollowWindow();
        if (!hasCalledStart)
            return;

        LeaveWhenAway();
        StepDuelStart();
        if (!gamePlayOn)
            CheckMessageResponse();
        if (commonMatchTimerOn)
            commonMatchTimerCounter += Time.RealDelta;
        menuAchievements.Update();
        checkFuelTimer();
    }

    protected override void Paused(bool paused)
    {
        if (paused)
            Pause();
        else
            Resume();
    }

    /// <summary>Makes this the singleton, or destroys it when there is one already.</summary>
    private void DoInit()
    {
        if (instance.Alive() != null)
        {
            Object.DestroyNow();
            return;
        }

        instance = this;
        Object.KeepAcrossScenes();
        unityNotificationRef = Object.Add<CUnityNotificationManager>();
        StoredDate.PinCulture();
        useHindiAudios = SoundSwitch.HindiVoices.IsOn;
        ResolutionSetup();
    }

    private void Pause()
    {
        Stored.SetInt("ZozadiBadgeNumber", 0);

        if (gamePlayOn && !isSinglePlayer)
        {
            gamePaused = _hasLeftDuel = true;
            pauseTime = GameClock.Now;
        }
    }

    private void Resume()
    {
        LeaveWhenAway();
        if (_hasLeftDuel && !gamePlayOn)
            Toast.Show(HudIcons.Leave, "Duel", ScriptLocalization.Disconnected);
        gamePaused = _hasLeftDuel = false;
    }

    /// <summary>Leaves a duel that has been minimised for too long. It does so in the background, so that the opponent need not wait.</summary>
    private void LeaveWhenAway()
    {
        if (!gamePaused)
            return;
        // On the result page, and until the opponent accepts a rematch, nobody waits for the player.
        if (!IsUnderFire)
            pauseTime = GameClock.Now;
        if ((GameClock.Now - pauseTime).TotalSeconds <= AwayTimeout)
            return;
        gamePaused = false;
        displayPlayerDisconnectedMsg = true;
        playerDisconnectedMsgTimerCounter = 0;
    }
}
