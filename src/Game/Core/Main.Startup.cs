namespace Vostrel.Game;

// What happens in every launch after the game data and the player's profile are in, and again when a newer profile takes its place.
public sealed partial class Main
{
    // Classes of screen by aspect ratio.
    public const int _IPHONE5 = 1;
    public const int _IPAD = 2;
    public const int _IPHONE4S = 3;

    public static bool calledStartMain;

    /// <summary>Launches on this device.</summary>
    public static int sessionCount;
    public static int deviceAspectRatio = _IPHONE5;

    // Tutorials that are due or under way.
    public static bool tutorialOn;
    public static bool tutorialFirstPlayOn;
    public static bool buyUpgradeTutorialOn;
    public static bool buyRifleTutorialOn;
    public static bool scopeTutorialOn;

    // Tutorials that are done.
    public static bool windDistancetutorialOn;
    public static bool scopeTutorialIsActivated;

    // By gun: matches won with its present scope, which wear that out, and matches since its last new scope or barrel,
    // which wear out its stability.
    public static int[] numMatchesFovSS = new int[NumGuns];
    public static int[] numMatchesStabilitySS = new int[NumGuns];
    public static int numMatchesWindDistance;

    private bool doOnceInitDefaultInApp = true;

    /// <summary>Creates what a first launch lacks, loads the player's state and starts the manager's frames.</summary>
    public void StartMain()
    {
        calledStartMain = true;
        COrvikNetworkManager.NoteOwner();
        CreateMissing("Gun1UnlockShown", 0, "Gun2UnlockShown", "Gun3UnlockShown", "Gun4UnlockShown");
        brellowSetup();
        StartEnergy();
        sessionCount = Stored.CountUp("SessionCount");
        sessionCountAfterRefill = Stored.CountUp("SessionCountAfterRefill");
        WriteProductTable();

        SoundSwitch.CreateMissing();
        if (Stored.GetInt(Localization.ChosenKey) == 1)
            Stored.SetInt(Localization.ChosenKey, 2);
        LoadOpponentSettings();
        ClassifyScreen();
        Lessons.Load();
        LoadOwnedItems();

        opponent_profile_pic = fbempty;
        player_profile_pic = ProfilePic ?? fbempty;
        playerStats.Initialize();
        achvRef.Initialize();
        achievements.LoadAchievementsData();
        achievements.Initialize();
        menuAchievements.Initialize();
        ForgiveBonusClock();

        CreateMissing("totalThermalOwned", thermalInitialValue);
        checkFuelTimer();
        CreateMissing("levelSequentialId", 0);
        LoadUpgradeTimers();
        postAuthenticationStart();
        RescheduleUpgradeNotifications();

        VOsoundIsOn = SoundSwitch.Voices.IsOn;
        MusicsoundIsOn = SoundSwitch.Music.IsOn;
        SFXsoundIsOn = SoundSwitch.Effects.IsOn;
        IsLevelChosen = false;
        Array.Clear(playerPositionsArray);
        Array.Clear(enemyPositionArray);
        LoadScopeTutorial();

        InitMaxPowerForAllGuns();
        InitMaxStabilityForAllGuns();
        InitMaxZoomForAllGuns();
        InitMaxFireRateForAllGuns();
        InitMaxReloadTimeForAllGuns();
        InitMaxCapacityForAllGuns();
        for (var gun = 0; gun < NumGuns; gun++)
            CheckNSetSkinsData(gun);

        playerStats.SetTotalSessions(playerStats.GetTotalSessions() + 1);
        if (!Stored.Has("gotAchvInMenu"))
        {
            Stored.SetBool("gotAchvInMenu", false);
            Stored.SetInt("menuAchvMajorId", -1);
            Stored.SetInt("menuAchvMinorId", -1);
        }
        Stored.SetString("CurrSession_StartTime", StoredDate.ToText(GameClock.Now));
        maxPlayerHealth = GetMaxPlayerHealth();
        ConnectToRooms();
        hasCalledStart = true;
    }

    public void brellowSetup()
    {
        adAllowed = true;
        restoreCancel = true;
    }

    public void postAuthenticationStart()
    {
        Stored.SetInt("ZozadiBadgeNumber", 0);
        for (var gun = 0; gun < NumGuns; gun++)
        {
            numMatchesFovSS[gun] = LoadOrCreate($"numMatchesFovSS{gun}");
            numMatchesStabilitySS[gun] = LoadOrCreate($"numMatchesStabilitySS{gun}");
        }
        numMatchesWindDistance = LoadOrCreate("numMatchesWindDistance");
    }

    /// <summary>Writes the store's price list again at each launch.</summary>
    private void WriteProductTable()
    {
        if (!doOnceInitDefaultInApp)
            return;

        doOnceInitDefaultInApp = false;
        for (var i = 0; i < Products.Length; i++)
        {
            Stored.SetString($"ProductIds{i}", androidSKUs[i]);
            Stored.SetString($"ProductTitles{i}", Products[i].Title);
            Stored.SetString($"ProductPrices{i}", Products[i].Price);
            Stored.SetString($"ProductDescriptions{i}", $"{Products[i].Title} to use in-game");
            Stored.SetString($"ProductCurrencyCode{i}", "$");
        }
        Stored.SetInt("Products", Products.Length);
    }

    private void LoadOpponentSettings()
    {
        userHelpMatchCount = LoadOrCreate("userHelpMatchCount");
        userHelpMatchCount66 = LoadOrCreate("userHelpMatchCount66");
        LoadOrCreate("facebookconnected");
        currentAILevel = LoadOrCreate(BotAI.LevelKey);
        ConvertOpponentLevel();
        currMultiplayerlevel = (uint)Math.Max(1, Stored.GetInt("MultiplayerLevel"));
        purchaseDone = Stored.GetInt("PurchaseDone");
    }

    /// <summary>In older versions all levels beyond the last timed one were the same opponent. Now each is better than the last.</summary>
    private static void ConvertOpponentLevel()
    {
        const string key = "OpponentLevelsGoOn";
        if (Stored.Has(key))
            return;
        Stored.SetInt(key, 1);
        currentAILevel = Math.Min(currentAILevel, BotAI.LastTimedLevel);
        Stored.SetInt(BotAI.LevelKey, currentAILevel);
    }

    /// <summary>Marks the tutorial as done, for a player who has already played.</summary>
    public static void SkipLessons()
    {
        foreach (var key in (ReadOnlySpan<string>)["tutorialOn", "buyRifleTutorialDone", "buyUpgradeTutorialDone", "scopeTutorialIsActivated"])
            Stored.SetInt(key, 1);
    }

    private void LoadOwnedItems()
    {
        if (!Stored.Has("Gun0BarrelUpgrade0"))
            InitializeGunsOwnedData();
        LoadGunsOwnedData();
        if (!Stored.Has("ArmorHeadUpgrade0"))
            InitializeArmorOwnedData();
        LoadArmorOwnedData();
        if (!Stored.Has("StanceStand"))
            InitializeStanceOwnedData();
        LoadStanceOwnedData();
        if (!Stored.Has("AccessoryThermal"))
            InitializeAccessoriesOwnedData();
        LoadAccessoriesOwnedData();

        // Otherwise the first refill step would stop at the lower cap and drop the time spent away.
        if (StanceOwned[STANCE_CROUCH] == 1 || StanceOwned[STANCE_PRONE] == 1)
            MAX_FUEL_COUNT = maxFuelCountStance;
    }

    private static void LoadScopeTutorial()
    {
        scopeTutorialIsActivated = LoadOrCreate("scopeTutorialIsActivated") == 1;
        // The scope lesson becomes due on the way back from a match, never at the start.
        scopeTutorialOn = false;
    }

    /// <summary>Writes a group's default values when its first key is absent, and leaves it alone otherwise.</summary>
    internal static void CreateMissing(string marker, int value, params ReadOnlySpan<string> others)
    {
        if (Stored.Has(marker))
            return;

        Stored.SetInt(marker, value);
        foreach (var key in others)
            Stored.SetInt(key, value);
    }

    internal static int LoadOrCreate(string key)
    {
        CreateMissing(key, 0);
        return Stored.GetInt(key);
    }
}
