using Vostrel.Engine;

namespace Vostrel.Game;

// The messages of a duel: what this player tells the opponent, and what the opponent's messages change here.
public sealed partial class Main
{
    /// <summary>Seconds from the hello to the loading of the match.</summary>
    private const float LoadDelay = 7;

    /// <summary>Seconds. A start time further ahead is ignored: a modified game could keep its opponent waiting with it.</summary>
    private const double MaxStartDelay = 30;

    private static readonly int[] GunParts = [BARREL, SCOPE, BULLET, CLIP, SKIN];

    /// <summary>Stands for the first skin in a hello, where 0 also means no skin. 3 is free, as no rifle has a fourth skin.</summary>
    private const int FirstSkin = 3;

    /// <summary>Means no helmet, vest or guards in a hello, where 0 is their first level.</summary>
    private const int NoArmour = NUM_HEALTH_UPGRADES;

    /// <summary>The opponent's skin, from 1; 0 for the standard look.</summary>
    internal static int OpponentSkin => Best(MaxUpgradeLevels, level => OpponentGunsOwnedData[SKIN, level]) switch
    {
        0 => 0,
        1 => 2,
        2 => 3,
        _ => 1,
    };

    // Taken from the opponent's messages, and never read.
    public static string lastReceivedMessage = "";
    public static string opponent_playerID = "";
    public static string opponent_pic_url = "";
    public static int opponentTotalShotsFired;
    public static int opponentTotalHeadShots;
    public static int opponentHelpMatchCount;
    public static int[] OpponentAccessoriesOwned = new int[3];

    /// <summary>Says hello to the opponent who is now in the room.</summary>
    public void MessageR()
    {
        rMessageReceived = iMessageReceived = false;
        multiPlayerMatchOn = commonMatchTimerOn = true;
        playerHealth = GetPlayerHealth();
        playerPower = GetPower(currentEquippedGunId);
        LevelSelection();
        if (Levels.Of(playerSelectedEnvironmentId).Areas is { } areas)
            lockPlaneID = Stored.GetInt(areas.CounterKey);
        playerDeviceStr = "highend";
        playerStartWinMatches = playerStats.totalWins;

        sendReliableMessage(new DuelHello
        {
            Id = playerID,
            Name = playerName,
            Picture = player_pic_url,
            Wins = playerStats.totalWins,
            Games = playerStats.totalGamesPlayed,
            Kills = playerStats.totalKills,
            Shots = playerStats.totalShotsFired,
            HeadShots = playerStats.totalHeadShots,
            Health = playerHealth,
            Power = playerPower,
            GunParts = currentEquippedGunId is < 0 or >= NumGuns ? [] : [.. GunParts.Select(LevelToTell)],
            Armour = [.. new[] { HEAD_UPGRADE, BODY_UPGRADE, HAND_UPGRADE }.Select(piece => Best(NUM_HEALTH_UPGRADES, level => ArmorOwnedData[level, piece], NoArmour))],
            Stances = StoredFlags(StanceKeys),
            Accessories = StoredFlags("AccessoryThermal", "AccessorySpotter", "AccessoryIntel"),
            Rank = achievements.levelNumber,
            Gun = currentEquippedGunId,
            Level = playerSelectedEnvironmentId,
            HelpMatches = userHelpMatchCount,
            AreaTurn = lockPlaneID,
            DeviceClass = playerDeviceStr,
        });
    }

    /// <summary>Answers a hello with the positions of this player's soldier.</summary>
    public void MessageI()
    {
        if (doOnceSetupLevelMultiplayer)
        {
            doOnceSetupLevelMultiplayer = false;
            SetupLevelMultiplayer(true, false);
        }
        sendReliableMessage(new DuelMessage.Positions(playerPositionsArray, matchStartTime));
    }

    /// <summary>Acts on what the opponent's device says.</summary>
    public void processMessage(string text)
    {
        if (isSinglePlayer || singlePlayerMatchOn || text.Length < 2)
            return;
        lastReceivedMessage = text;
        switch (DuelMessage.Read(text))
        {
            case DuelHello hello when multiPlayerMatchOn:
                Meet(hello);
                break;
            case DuelMessage.Positions { Start: { } start } positions when multiPlayerMatchOn:
                SetMultiPlayerStatus(ScriptLocalization.Get("Opponent Ready. Let's rock."), OPPONENT_READY);
                if (!playerServerStatus)
                    matchStartTime = start;
                iMessageReceived = true;
                TakePositions(positions);
                break;
            case DuelMessage.Positions { Start: null } positions:
                TakePositions(positions);
                break;
            case DuelMessage.Loaded loaded:
                OnPeerLoaded(loaded);
                break;
            case DuelMessage.Hit hit when IsUnderFire:
                TakeHit(hit);
                break;
            case DuelMessage.Kill kill when IsUnderFire:
                if (MultiplayerScript.instance.Alive()?.TakeKillOfOtherRound(kill) != true)
                    TakeKill(kill);
                break;
            case DuelMessage.Rematch when gamePlayOn:
                opponentReadyForRematch = true;
                break;
            case DuelMessage.Unknown:
                multiplayerStatus = $"Unknown message received{text}";
                break;
        }
        lastReceivedMessage = "";
    }

    /// <summary>Shots count only during a match, not on its result screen.</summary>
    internal static bool IsFighting => gamePlayOn && !resultScreenOn;

    /// <summary>Shots that arrive between this side's request for a rematch and the opponent's are late ones from the last match.</summary>
    private static bool IsUnderFire => IsFighting && (!readyForRematch || opponentReadyForRematch);

    private static int[] StoredFlags(params string[] keys) => [.. keys.Select(key => Stored.GetBool(key) ? 1 : 0)];

    private static int LevelToTell(int part)
    {
        var best = BestLevel(currentEquippedGunId, part);
        return part == SKIN && best == 1 ? FirstSkin : Math.Max(best - 1, 0);
    }

    /// <returns>The highest level that is owned, counted from 0.</returns>
    private static int Best(int levels, Func<int, int> owned, int none = 0) => Enumerable.Range(0, levels).LastOrDefault(level => owned(level) == 1, none);

    private void Meet(DuelHello hello)
    {
        SetMultiPlayerStatus(ScriptLocalization.Get("Handshaking with Opponent"), HANDSHAKING);
        ResetOpponentOwnedData();
        (opponent_playerID, opponentName, opponent_pic_url) = (hello.Id, hello.Name, hello.Picture);
        (opponentTotalWins, opponentTotalPlayed, opponentTotalKills) = (hello.Wins, hello.Games, hello.Kills);
        (opponentTotalShotsFired, opponentTotalHeadShots) = (hello.Shots, hello.HeadShots);
        opponentHealth = opponentOriginalHealthOnceInRoom = opponentMaxHealth = hello.Health;
        opponentPower = hello.Power;
        (opponentLevelNumber, opponentSelectedGunId, opponentSelectedEnvironmentId) = (hello.Rank, hello.Gun, hello.Level);
        (opponentHelpMatchCount, lockPlaneID, opponentDeviceStr) = (hello.HelpMatches, hello.AreaTurn, hello.DeviceClass);

        for (var part = 0; part < hello.GunParts.Length; part++)
        {
            for (var level = 0; level <= hello.GunParts[part]; level++)
                OpponentGunsOwnedData[part, level] = 1;
        }
        for (var piece = 0; piece < NumArmorPieces; piece++)
        {
            for (var level = 0; level < NUM_HEALTH_UPGRADES; level++)
                OpponentArmorOwnedData[level, piece] = hello.Armour[piece] != NoArmour && level <= hello.Armour[piece] ? 1 : 0;
        }
        (OpponentStanceOwned, OpponentAccessoriesOwned) = (hello.Stances, hello.Accessories);

        loadOpponentBadge = dataReceived = true;
        playerServerStatus = IsRoomMaster;
        commonMatchTimerCounter = 0;
        matchStartTime = LoadDelay;
        doOnceSetupLevelMultiplayer = true;
        MessageI();
        rMessageReceived = true;
        if (iMessageReceived)
            SetMultiPlayerStatus(ScriptLocalization.Get("Opponent Ready. Let's rock."), OPPONENT_READY);
    }

    private static void TakePositions(DuelMessage.Positions positions)
    {
        enemyPositionArray = positions.Places;
        receivedOpponentIndex = true;
    }

    private void OnPeerLoaded(DuelMessage.Loaded loaded)
    {
        if (IsRoomMaster)
        {
            inGameSceneLoadedOpponent = true;
            return;
        }
        if (loaded.Start > RoomTime + MaxStartDelay)
            return;
        inGameSceneLoadedOpponent = startTheGameSync = true;
        timeToStart = loaded.Start;
    }

    private static void TakeHit(DuelMessage.Hit hit)
    {
        enemyFirstShotFired = true;
        playerHitAreaName = " ";
        if (hit.Health >= 0)
        {
            playerHealth = Math.Min(hit.Health, playerMaxHealth);
            updatePlayerHealth = showBloodForPlayer = true;
            playerHitAreaName = hit.Area;
        }
        showOpponentShootSpark |= opponentHealth > 0;
    }

    internal static void TakeKill(DuelMessage.Kill kill)
    {
        opponentKilledYou = cameraOnPlayer = true;
        opponentKillTime = kill.Time;
        playerHealth = 0;
        playerHitAreaName = kill.Area;
        enemyFirstShotFired = showBloodForPlayer = showOpponentShootSpark = true;
    }
}
