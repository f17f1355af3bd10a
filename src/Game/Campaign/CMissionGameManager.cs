using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Runs a mission in the match scene, in place of the match controller, whose rifle and shots it uses.</summary>
public sealed class CMissionGameManager : Behaviour
{
    public enum TypeOfGame
    {
        /// <summary>The hits are counted when the clock has run out.</summary>
        TIMER,

        /// <summary>Won with the last hit; there is no clock.</summary>
        KILLS,
    }

    /// <summary>Fast-forward for the rest of a mission that is as good as won: what the time scale gains in a second, and its limit.</summary>
    private const float Hurry = 1.5f, Fastest = 10;

    /// <summary>The player is warned this long before the last target leaves.</summary>
    private const float WarningSeconds = 30;

    public static CMissionGameManager instance = null!;

    public List<CMissionLoader> missions = [];
    public CMissionUIManager uiManager = null!;
    public MultiplayerScript multiplayerRef = null!;
    public Main mainScriptRef = null!;

    public int RequiredKills;
    public int CurrentKillCtr;

    /// <summary>Seconds left.</summary>
    public float CurrentTimer;

    public BotAI botAIScriptRef = null!;
    public TypeOfGame currentTypeOfGame;

    /// <summary>The player has read the briefing; nothing is judged before.</summary>
    public bool StartMission;

    public Vector3 StartCamPos;

    /// <summary>Pitch, yaw and roll.</summary>
    public Vector3 StartCamRot;

    public CMissionLoader? currentMissionObj;
    public bool hasGameEnded;
    public bool hasWonGame;

    /// <summary>The character that was hit last.</summary>
    public CMissionNPC? currentTarget;

    internal IEnumerable<SceneObject> Characters => currentMissionObj?.lst_Of_NPC.Select(character => character.Object) ?? [];

    /// <summary>The term that tells why a mission was lost.</summary>
    internal string Defeat { get; private set; } = "";

    /// <summary>The term that warns of targets on their way out; empty while there is time.</summary>
    internal string Warning
    {
        get
        {
            if (currentTypeOfGame != TypeOfGame.KILLS || hasGameEnded || !StartMission || CurrentKillCtr >= RequiredKills)
                return "";
            var left = 0f;
            foreach (var character in currentMissionObj!.lst_Of_NPC)
            {
                if (character.CurrentNPC != CMissionNPC.TypeOfNPC.ENEMY_TARGET || character.IsWounded)
                    continue;
                if (character.movementScript is { enableAgent: true, HasStopped: false })
                    return "Mission_Fleeing";
                left = Math.Max(left, character.movementScript.SecondsLeft);
            }
            return left < WarningSeconds ? "Mission_Leaving" : "";
        }
    }

    /// <summary>The last hit needed has been made, and no clock has to run out.</summary>
    internal bool IsWonByHit => currentTypeOfGame == TypeOfGame.KILLS && CurrentKillCtr >= RequiredKills;

    /// <summary>All hits are made, and only the clock still runs.</summary>
    internal bool IsWonByLeaving => StartMission && !hasGameEnded && CurrentKillCtr >= RequiredKills;

    public float GetFOV() => currentMissionObj?.Initial_FOV ?? 20;

    /// <returns>False when there is no such mission.</returns>
    public bool LoadMission()
    {
        currentMissionObj = missions.Find(mission => mission.MissionID == mainScriptRef.CurrentMission?.MissionID);
        if (currentMissionObj == null)
            return false;
        currentMissionObj.Object.SetActive(true);
        SetupProperties();
        return true;
    }

    public void SetupProperties()
    {
        var mission = mainScriptRef.CurrentMission!;
        hasGameEnded = false;
        CurrentKillCtr = 0;
        (RequiredKills, CurrentTimer, currentTypeOfGame) = (mission.KillsRequired, mission.TimeRequired, mission.TypeOfGame);
        var eye = currentMissionObj!.CameraRefTransform;
        (StartCamPos, StartCamRot) = (eye.Position, eye.Euler);
        MultiPlayerCamera.instance.PlaceForMission();
        uiManager.MissionInGameUI.SetActive(currentTypeOfGame == TypeOfGame.TIMER);
    }

    /// <summary>Every character hears a shot, wherever it went.</summary>
    public void OnShotFired()
    {
        foreach (var character in currentMissionObj!.lst_Of_NPC)
            character.OnHearingShot();
    }

    public void CheckForGameOver()
    {
        if (hasGameEnded || !StartMission)
            return;
        if (CheckForNPCReachingDestination())
            return;
        if (currentTypeOfGame == TypeOfGame.KILLS)
        {
            if (CurrentKillCtr >= RequiredKills)
                TriggerGameOver(true);
        }
        else if (CurrentTimer > 0)
        {
            CurrentTimer -= Time.Delta;
            // A player who has made all hits needn't wait for the clock.
            if (CurrentKillCtr >= RequiredKills)
                Time.Scale = Math.Min(Time.Scale + Hurry * Time.Delta / Time.Scale, Fastest);
        }
        else
            TriggerGameOver(CurrentKillCtr >= RequiredKills, "Mission_TimeUp");
    }

    /// <returns>True when the mission is lost because every target is gone.</returns>
    public bool CheckForNPCReachingDestination()
    {
        var targets = currentMissionObj!.lst_Of_NPC.Where(character => character.CurrentNPC == CMissionNPC.TypeOfNPC.ENEMY_TARGET);
        if (!targets.All(target => target.movementScript.reachedFinalPos))
            return false;
        TriggerGameOver(false, "Mission_Escaped");
        return true;
    }

    /// <param name="defeat">The term that says why the mission was lost.</param>
    public void TriggerGameOver(bool won, string defeat = "")
    {
        // The first outcome stands: a hostage who is hit later, for instance, changes nothing.
        if (hasGameEnded)
            return;
        (hasWonGame, hasGameEnded, Defeat) = (won, true, defeat);
        Time.Scale = 1;
        if (won)
        {
            // Now, and not after the kill cam: the player may close the game before it ends.
            OpenNext();
            if (currentTarget is { } victim)
            {
                victim.ReturnToHit();
                // The kill cam finds him where it looks for a duel's opponent.
                multiplayerRef.soldierEnemyObj.Position = victim.Object.Position;
            }
            multiplayerRef.CallWhenMissionGameOver();
        }
        else
        {
            multiplayerRef.CallWhenTimeOverMission();
            uiManager.showMissionResultScreen();
        }
    }

    /// <summary>
    /// Counts the mission as won for a player who leaves after the last hit. Until the clock has run out, a stray shot could still
    /// lose it, but whoever has left fires no more.
    /// </summary>
    internal void KeepWin()
    {
        if (!IsWonByLeaving)
            return;
        hasWonGame = hasGameEnded = true;
        OpenNext();
    }

    /// <summary>The first success opens the next mission.</summary>
    private void OpenNext()
    {
        var id = mainScriptRef.CurrentMission!.MissionID;
        if (id != Main.GetMissionLevel())
            return;
        Stored.SetInt("MissionLevelUnlocked", id + 1);
        mainScriptRef.saveProfileForRestore();
    }

    protected override void Created() => instance = this;

    protected override void FirstFrame()
    {
        mainScriptRef = World.FindTagged("MainScript")!.Get<Main>()!;
        botAIScriptRef = World.FindTagged("BotAI")!.Get<BotAI>()!;
        uiManager.showMissionStartScreen(true);
        var isKnown = LoadMission();
        multiplayerRef.BeginMission(mainScriptRef, botAIScriptRef);
        if (isKnown)
            return;
        Log.Write($"There is no mission {mainScriptRef.CurrentMission?.MissionID}.");
        uiManager.showMissionStartScreen(false);
        Main.exitToMenu = true;
    }

    protected override void Frame()
    {
        if (currentMissionObj != null)
            CheckForGameOver();
        multiplayerRef.StepMission();
    }

    protected override void Quitting() => KeepWin();
}
