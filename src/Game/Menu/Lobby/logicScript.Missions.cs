using System.Globalization;
using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The daily missions on the main page: their progress, the time until the next set, and a small show for those that
// were completed since the player was last here.
public sealed partial class logicScript
{
    private const string OpenKey = "ShowMenuAchvmnt";
    private const float SlideSeconds = 0.25f;

    // The show, in seconds.
    private const float ShowBegins = 2, FirstTick = 3, TickPause = 0.7f, LastTickPause = 1, TimeToRead = 2;

    internal const float PlainTitle = 26;
    private const float ProudTitle = 30;

    /// <summary>The panel, which slides in and out; its parent also holds the button for that.</summary>
    public SceneObject menuAchievementObj = null!;

    public Text mission1String = null!;
    public Text mission2String = null!;
    public Text mission3String = null!;
    public Text mission1CounterString = null!;
    public Text mission2CounterString = null!;
    public Text mission3CounterString = null!;
    public SceneObject mission1TickMark = null!;
    public SceneObject mission2TickMark = null!;
    public SceneObject mission3TickMark = null!;
    public Text timeForDailyMission = null!;

    /// <summary>The gold for the mission that was ticked off last, and the box around it.</summary>
    public Text achievementAnimText = null!;
    public SceneObject goldAchievementAnimImage = null!;

    /// <summary>Highlights the panel during the show.</summary>
    public SceneObject transparentAchievemntImage = null!;

    /// <summary>The label of the panel's button, which grows and turns green for a whole set.</summary>
    public Text displayAchvXpRewardText = null!;

    public AchievementsPage achievementsPage = null!;

    /// <summary>The panel is open.</summary>
    public bool isShowingMenuAchievement;

    // Completed missions that the show has yet to tick off.
    public bool oneGoldAchievementAchieved;
    public bool twoGoldAchievementAchieved;
    public bool threeGoldAchievementAchieved;

    public bool displayMenuAchievements;

    /// <summary>The show has yet to begin.</summary>
    public bool doOnceMenuAchievements;
    public float displayMenuAchievementsCounter;

    private bool doOnceDisplayMission1Tick;
    private bool doOnceDisplayMission2Tick;
    private bool doOnceDisplayMission3Tick;
    private bool _isShowEnding;
    private int _missionSecondsShown = -1;

    /// <summary>One frame on the main page.</summary>
    public void DisplayMenuAchievements()
    {
        if (!mainPageOn)
            return;
        var missions = Main.menuAchievements;
        if (missions.currentTimeRemaining < TimeSpan.Zero)
        {
            missions.BeginNextSet(GameClock.Now);
            ForgetShow();
            (displayAchvXpRewardText.Size, displayAchvXpRewardText.Color) = (PlainTitle, Theme.Ink);
            ShowTicks();
            WriteMissions();
        }
        WriteMissionTime(missions.currentTimeRemaining);
        if (displayMenuAchievements)
            StepShow();
    }

    /// <summary>Writes the missions again after a change of language.</summary>
    public void updateMissions()
    {
        Log.Write("Inside update Mission");
        _missionSecondsShown = -1;
        DisplayMenuAchievements();
        WriteMissions();
    }

    /// <summary>Opens or closes the panel as the player left it.</summary>
    public void menuAchvmntAnimInit()
    {
        isShowingMenuAchievement = Stored.GetBool(OpenKey);
        PlayPanel(isShowingMenuAchievement ? "MenuAchievementSlideIn" : "directOut");
    }

    public void menuAchievementAnim(bool isShow) => PlayPanel(isShow ? "MenuAchievementSlideIn" : "MenuAchievementSlideOut");

    public void handleMenuAchievementToggle()
    {
        if (displayMenuAchievements)
            return;
        var isShow = !isShowingMenuAchievement;
        menuAchievementAnim(isShow);
        World.Tweens.Call(SlideSeconds, () =>
        {
            Stored.SetBool(OpenKey, isShow);
            isShowingMenuAchievement = isShow;
        }, Object);
    }

    /// <summary>Counts a purchase or rental towards the missions, and shows the one that it completes, if any.</summary>
    private void FulfilMission(int mission)
    {
        Main.menuAchievements.SetAchievement(NewAchievements.TYPE_THREE_GOLD, mission);
        PrepareShow();
    }

    /// <summary>Replaces missions whose time ran out while the player was away from the menu.</summary>
    private void PrepareMissions()
    {
        Main.menuAchievements.multiplayerScriptRef = null;
        if (NewAchievements.AreOpen)
            Main.menuAchievements.FollowClock();
    }

    private void ShowMissions(bool isMainPage)
    {
        var isShown = isMainPage && NewAchievements.AreOpen && !IsLessonDue && !Lessons.IsWindDue && !Main.showWindDistancetutorial
            && !Play_With_Friends.IsLessonDue && !Tut_onGloryModeClick && !energyTutorialOn;
        menuAchievementObj.Parent!.SetActive(isShown);
        if (!isShown)
        {
            // Completed missions must not be ticked off where nobody sees it.
            ForgetShow();
            return;
        }
        menuAchvmntAnimInit();
        WriteMissions();
        ShowTicks();
        PrepareShow();
    }

    private void PrepareShow()
    {
        ForgetShow();
        oneGoldAchievementAchieved = IsToBeShown("oneGold");
        twoGoldAchievementAchieved = IsToBeShown("twoGold");
        threeGoldAchievementAchieved = IsToBeShown("threeGold");
        displayMenuAchievements = doOnceMenuAchievements = oneGoldAchievementAchieved || twoGoldAchievementAchieved || threeGoldAchievementAchieved;

        static bool IsToBeShown(string tier) => Stored.GetBool($"{tier}AchievementAchieved") && !IsShown(tier);
    }

    private static bool IsShown(string tier) => Stored.GetBool($"{tier}AchievementDisplayDone");

    private void ShowTicks()
    {
        mission1TickMark.SetActive(IsShown("oneGold"));
        mission2TickMark.SetActive(IsShown("twoGold"));
        mission3TickMark.SetActive(IsShown("threeGold"));
    }

    private void WriteMissions()
    {
        var missions = Main.menuAchievements;
        mission1String.Value = missions.GetOneStarAchievement(missions.oneGoldAchievementId);
        mission2String.Value = missions.GetTwoStarAchievement(missions.twoGoldAchievementId);
        mission3String.Value = missions.GetThreeStarAchievement(missions.threeGoldAchievementId);
        mission1CounterString.Value = missions.GetOneStarCounterString();
        mission2CounterString.Value = missions.GetTwoStarCounterString();
        mission3CounterString.Value = missions.GetThreeStarCounterString();
    }

    private void WriteMissionTime(TimeSpan left)
    {
        // Writing a text that stays the same would leave garbage in every frame.
        if ((int)left.TotalSeconds == _missionSecondsShown)
            return;
        _missionSecondsShown = (int)left.TotalSeconds;
        timeForDailyMission.Value =
            $"{Term("Daily Mission Resets in")} {TimeText.Of(left)}";
    }

    private void StepShow()
    {
        var time = displayMenuAchievementsCounter += Time.Delta;
        if (doOnceMenuAchievements)
        {
            doOnceMenuAchievements = _isShowEnding = false;
            doOnceDisplayMission1Tick = doOnceDisplayMission2Tick = doOnceDisplayMission3Tick = true;
        }
        if (time > ShowBegins && !transparentAchievemntImage.IsActiveSelf)
            RaisePanel();

        var due = FirstTick;
        if (oneGoldAchievementAchieved)
        {
            Tick(ref doOnceDisplayMission1Tick, 1, mission1TickMark, "oneGold");
            due += TickPause;
        }
        if (twoGoldAchievementAchieved)
        {
            Tick(ref doOnceDisplayMission2Tick, 2, mission2TickMark, "twoGold");
            due += TickPause;
        }
        if (threeGoldAchievementAchieved)
        {
            Tick(ref doOnceDisplayMission3Tick, 3, mission3TickMark, "threeGold");
            due += LastTickPause;
        }
        if (!_isShowEnding && time > due + (isShowingMenuAchievement ? 0 : TimeToRead))
            EndShow();

        void Tick(ref bool isToCome, int reward, SceneObject mark, string tier)
        {
            if (!isToCome || time <= due)
                return;
            isToCome = false;
            Stored.SetBool($"{tier}AchievementDisplayDone", true);
            achievementAnimText.Value = string.Create(CultureInfo.InvariantCulture, $"+{reward}");
            goldAchievementAnimImage.SetActive(true);
            Pop(goldAchievementAnimImage);
            mark.SetActive(true);
            Pop(mark);
            purchase_other_sfx.Play();
        }
    }

    private void RaisePanel()
    {
        transparentAchievemntImage.SetActive(true);
        if (!isShowingMenuAchievement)
            menuAchievementAnim(true);
        World.Tweens.Call(isShowingMenuAchievement ? 0 : 0.5f, () => PlayPanel("MenuAchievementScaleUp"), menuAchievementObj);
    }

    private void Pop(SceneObject item)
    {
        World.Tweens.Cancel(item);
        item.LocalScale = Vector3.Zero;
        World.Tweens.Scale(item, new Vector3(1.2f), 0.2f).Then(() => World.Tweens.Scale(item, Vector3.One, 0.2f));
    }

    private void EndShow()
    {
        _isShowEnding = true;
        if (!(IsShown("oneGold") && IsShown("twoGold") && IsShown("threeGold")))
        {
            LowerPanel();
            return;
        }
        displayAchvXpRewardText.Size = PlainTitle;
        World.Tweens.Call(0.5f, () => (displayAchvXpRewardText.Size, displayAchvXpRewardText.Color) = (ProudTitle, new Color(0, 1, 0)), menuAchievementObj);
        World.Tweens.Call(0.5f + 1.3f + 0.5f, LowerPanel, menuAchievementObj);
    }

    private void LowerPanel()
    {
        PlayPanel("MenuAchievementScaleDown");
        ForgetShow();
        if (!isShowingMenuAchievement)
            World.Tweens.Call(0.5f, () => menuAchievementAnim(false), menuAchievementObj);
    }

    private void ForgetShow()
    {
        World.Tweens.Cancel(menuAchievementObj);
        transparentAchievemntImage.SetActive(false);
        goldAchievementAnimImage.SetActive(false);
        oneGoldAchievementAchieved = twoGoldAchievementAchieved = threeGoldAchievementAchieved = false;
        displayMenuAchievements = doOnceMenuAchievements = false;
        displayMenuAchievementsCounter = 0;
    }

    private void PlayPanel(string state)
    {
        var panel = menuAchievementObj.Get<Animator>()!;
        panel.Play(state);
        // The state in which the panel returns with the main page.
        panel.DefaultState = state == "MenuAchievementSlideOut" ? "directOut" : state;
    }
}
