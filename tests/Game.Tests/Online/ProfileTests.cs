using Vostrel.Desktop;
using Vostrel.Engine;
using static Vostrel.Game.COrvikNetworkManager;

namespace Vostrel.Game.Tests;

public sealed class ProfileTests : OnlineTest
{
    private static readonly Func<Task<PlatformPlayer>> NoSignIn = () => Task.FromException<PlatformPlayer>(new InvalidOperationException("off"));

    [Theory]
    [InlineData(true, false, 500)]
    [InlineData(true, true, 500)]
    [InlineData(false, true, 12000)]
    public void NewInstallationOffersTheOldProfile(bool restores, bool isOtherDevice, int coins)
    {
        PlayUnder(signedIn: true, "Ada", coins: 500);
        if (isOtherDevice)
            Device = Device with { Id = "fedcba9876543210fedcba9876543210" };

        using (var run = Launch(() => World.Current.Settings.SetInt("ShowMenuAchvmnt", 1)))
        {
            Until(run, () => run.Main.restoreProfileFromStart);
            Assert.Equal(("Ada", "3"), (Network.profile1PlayerName, Network.profile1Rank));
            // On the player's own clock, wherever the server's stands.
            Assert.Equal(DateTime.Now, DateTime.ParseExact(Network.Profile1Time, "dd/MM/yyyy / HH:mm:ss", null), TimeSpan.FromMinutes(2));
            if (restores)
            {
                run.Settings.SetInt("FirstTimeAppOpen", 1);
                run.Main.startLoadingMainSceneFromStartScene = true;
            }
            else
            {
                Network.DeleteProfile();
            }
            Until(run, () => Main.calledStartMain);
            Assert.True(run.Settings.GetInt("ShowMenuAchvmnt") == 1, "The daily missions are folded away.");
            Save(run);
        }

        using var next = LaunchToMenu();
        var kept = restores ? 1 : 0;
        Assert.Equal((coins, kept, kept), (Main.GetTotalCoins(), Main.AccessoriesOwned[Main.INTEL_ACCESSORY], Main.GetMissionLevel()));
        Assert.Equal((kept, kept), (Main.playerStats.GetTotalEarningsSoft(), Main.playerStats.GetTotalEarningsPremium()));
    }

    [Fact]
    public void EverythingThatIsStoredAboutThePlayerComesToANewInstallation()
    {
        Dictionary<string, object> saved;
        using (var run = LaunchToMenu())
        {
            run.Settings.SetInt("AddedInALaterVersion", 1);
            // The profile only says how many levels a rifle has, and not every rifle has all.
            var counted = UpgradeTimers.Keys.Concat(Main.GunLevelKeys.Cast<string>()).ToHashSet();
            foreach (var (key, value) in run.Settings.Values.ToArray())
            {
                if (value is 0 && !counted.Contains(key))
                    run.Settings.SetInt(key, 1);
            }
            Save(run);
            saved = run.Settings.Values.Where(entry => !counted.Contains(entry.Key) && !Stays(entry.Key)).ToDictionary();
        }
        File.Delete(SettingsFile);

        using var restored = Launch();
        Until(restored, () => restored.Main.restoreProfileFromStart);
        var values = restored.Settings.Values.ToDictionary();
        Assert.DoesNotContain(saved, entry => $"{values.GetValueOrDefault(entry.Key)}" != $"{entry.Value}");
    }

    /// <summary>Another computer has played on from this one's last save. This one has changes since then that it never uploaded.</summary>
    [Theory]
    [InlineData("\"AccessoryIntel\":3", "\"AccessoryIntel\":2", 2)]
    [InlineData("\"AccessoryIntel\":3", "\"AccessoryIntel\":2,\"MusicSoundIsOn\":0", 2)]
    [InlineData("\"AccessoryIntel\":3", "\"AccessoryIntel\":\"2\"", 4)]
    [InlineData("\"AccessoryIntel\":3", "\"AccessoryIntel\":[2]", 4)]
    [InlineData("\"AccessoryIntel\":3", "\"AccessoryIntel\":2000000000", 4)]
    [InlineData("\"AccessoryIntel\":3", "\"AccessoryIntel\":2,\"*\":1", 4)]
    // The other computer has an older version of the game.
    [InlineData("\"x\":", "\"unknown\":", 4)]
    // This computer had an older version, so no other has ever had these values.
    [InlineData("\"AccessoryIntel\":3", "\"AccessoryIntel\":2", 4, true)]
    [InlineData("\"AccessoryIntel\":3", "\"AccessoryIntel\":5", 5, true)]
    public void AnotherComputersValuesTakeThePlaceOfThisOnesIfTheyHaveGrownOutOfThem(string text, string changed, int accessories, bool wasEarlierVersion = false)
    {
        CPlayerProfileGetResponse? profile;
        using (var run = LaunchToMenu())
        {
            run.Settings.SetInt("AccessoryIntel", 3);
            Assert.True(WebRecord.TryParse(SaveAndOverhear(run), out profile));
            run.Settings.SetInt("AccessoryIntel", 4);
            run.Settings.SetInt("StoredSince", 1);
        }
        using (var run = LaunchToMenu())
        {
            Assert.Equal(4, run.Settings.GetInt("AccessoryIntel"));
            if (wasEarlierVersion)
                run.Settings.SetString("ProfileBase@friend", "0123");
        }
        profile.profileText = SavedElsewhere(profile.profileText.Replace(text, changed).Replace("*", new string('*', 50_000)));
        HandOut(WebRecord.ToText(profile));

        using var next = LaunchToMenu();
        Assert.Equal((accessories, 1), (next.Settings.GetInt("AccessoryIntel"), next.Settings.GetInt("MusicSoundIsOn")));
        Assert.Equal(wasEarlierVersion || changed.Contains('*') || changed.Contains("unknown"), next.Settings.Has("StoredSince"));
    }

    [Theory]
    [InlineData(0, 500, "")]
    [InlineData(1, 900, "")]
    [InlineData(2, 12000, "")]
    [InlineData(1, 900, "/deleteZozadiPlayerProfile")]
    [InlineData(1, 900, "/replaceZozadiPlayerProfile")]
    public void PlayerChoosesBetweenTwoProfiles(int choice, int coins, string firstFailsAt)
    {
        PlayUnder(signedIn: true, "Account", coins: 500);
        PlayUnder(signedIn: false, "Device", coins: 900);

        using (var run = Launch())
        {
            Until(run, () => Network.restoreForBothProfiles);
            Assert.Equal(("Account", "Device"), (Network.profile1PlayerName, Network.profile2PlayerName));
            Servers.Fault = request => firstFailsAt.Length > 0 && request.Address.StartsWith(firstFailsAt) ? Answer("Sorry") : null;
            ChooseCard(choice);
            if (firstFailsAt.Length > 0)
            {
                Until(run, () => IsDialogUp);
                Servers.Fault = _ => null;
                Dialog.OnRetryClick();
            }
            Until(run, () => Main.calledStartMain);
            Assert.Equal(coins, Main.GetTotalCoins());
            Save(run);
        }

        using var next = LaunchToMenu();
        Assert.Equal((coins, next.Settings.GetString("AuthenticationId")), (Main.GetTotalCoins(), next.Main.GetOrvikZozadiUserID()));
    }

    [Theory]
    [InlineData(0, 0, true, false)]
    [InlineData(1, 0, false, true)]
    [InlineData(1, 1, false, false)]
    public void LessonsGoOnWithARestoredProfile(int rifleDone, int barrelDone, bool isRifleDue, bool isBarrelDue)
    {
        using (var run = LaunchToMenu())
        {
            run.Settings.SetInt("tutorialOn", 1);
            run.Settings.SetInt("buyRifleTutorialDone", rifleDone);
            run.Settings.SetInt("buyUpgradeTutorialDone", barrelDone);
            Save(run);
        }
        File.Delete(SettingsFile);

        using var restored = Launch();
        Until(restored, () => restored.Main.restoreProfileFromStart);
        restored.Main.StartMain();

        Assert.Equal((isRifleDue, isBarrelDue), (Main.buyRifleTutorialOn, Main.buyUpgradeTutorialOn));
    }

    [Fact]
    public void ProfileOfTheDeviceMovesToTheAccountOnceThereIsOne()
    {
        PlayUnder(signedIn: false, "Ada", coins: 900, keepsSettings: true);

        using var run = LaunchToMenu();

        Assert.Contains("GET /replaceZozadiPlayerProfile", Servers.Paths);
        Assert.Equal((900, run.Settings.GetString("AuthenticationId")), (Main.GetTotalCoins(), run.Main.GetOrvikZozadiUserID()));
    }

    [Fact]
    public void ProgressThatWasNeverSavedIsNotLost()
    {
        using (var run = LaunchToMenu())
        {
            Save(run);
            LoseSaves();
            Main.SetTotalCoins(5);
            Network.UpdateProfile();
            Until(run, () => IsDialogUp);
            Assert.Equal(NETWORK_CALLID.UPDATE_PROFILE, currentCallId);
        }

        Servers.Fault = _ => null;
        using (var run = LaunchToMenu())
        {
            Assert.Equal(5, Main.GetTotalCoins());
            Until(run, () => run.Settings.GetInt("ProfileUnsaved") == 0);
        }
        File.Delete(SettingsFile);
        using var reinstalled = Launch();
        Until(reinstalled, () => reinstalled.Main.restoreProfileFromStart);
        Assert.Equal(5, Main.GetTotalCoins());
    }

    [Fact]
    public void AServerThatHasFallenBehindTakesNoProgressAway()
    {
        using (var run = LaunchToMenu())
        {
            Save(run);
            // The server doesn't keep this save, as if it were restored from a backup afterwards.
            Servers.Fault = request => request.Form != null ? Answer(TextResponses.ProfileSaved) : null;
            run.Wait(TimeSpan.FromHours(1));
            Main.SetTotalCoins(5);
            Save(run);
        }

        Servers.Fault = _ => null;
        using var next = LaunchToMenu();
        Assert.Equal(5, Main.GetTotalCoins());
    }

    /// <summary>One device has a small change that it never uploaded, the other much progress.</summary>
    [Theory]
    [InlineData(true, 900000)]
    [InlineData(false, 12001)]
    public void PlayerChoosesWhenAnotherDeviceHasMovedOn(bool isAccounts, int coins)
    {
        var folder = Path.GetDirectoryName(SettingsFile)!;
        using (var here = LaunchToMenu())
            Save(here);
        using (LaunchToMenu())
        {
            LoseSaves();
            Main.SetTotalCoins(12001);
        }
        Servers.Fault = _ => null;
        using (var there = LaunchThere())
        {
            Until(there, () => there.Main.restoreProfileFromStart);
            there.Settings.SetInt("FirstTimeAppOpen", 1);
            there.Main.startLoadingMainSceneFromStartScene = true;
            Until(there, () => Main.calledStartMain);
            Main.SetTotalCoins(900000);
            Save(there);
        }

        using (var here = Launch())
        {
            Until(here, () => Network.restoreForBothProfiles);
            Assert.False(Main.calledStartMain);
            ChooseCard(isAccounts ? 0 : 1);
            Until(here, () => Main.calledStartMain);
            Assert.Equal(coins, Main.GetTotalCoins());
        }
        using (var there = LaunchThere())
        {
            Until(there, () => Main.calledStartMain);
            Assert.Equal(coins, Main.GetTotalCoins());
        }

        // The other device has only started the game since then, which is no reason to ask again.
        LoseSaves();
        using (LaunchToMenu())
            Main.SetTotalCoins(77);
        using (LaunchToMenu())
            Assert.Equal(77, Main.GetTotalCoins());

        GameRun LaunchThere() => Launch(
            Path.Combine(folder, "there.db"), Device with { Id = "fedcba9876543210fedcba9876543210", DataFolder = folder }, Servers);
    }

    [Fact]
    public void ACopiedSavedGameDoesNotPassForItsOriginal()
    {
        var copy = SettingsFile + ".copy";
        using (var run = LaunchToMenu())
        {
            Save(run);
            LoseSaves();
            Main.SetTotalCoins(5);
        }
        Servers.Fault = _ => null;
        File.Copy(SettingsFile, copy);
        using (var run = LaunchToMenu())
        {
            Main.SetTotalCoins(900000);
            Save(run);
        }

        using var other = Launch(copy, Device, Servers);
        Until(other, () => Network.restoreForBothProfiles || Main.calledStartMain);
        Assert.False(Main.calledStartMain);
    }

    /// <summary>The server loses the profile, and a device with an older copy uploads that.</summary>
    [Fact]
    public void AnOlderCopyFromElsewhereIsNotTakenUnasked()
    {
        var behind = SettingsFile + ".copy";
        using (var run = LaunchToMenu())
            Save(run);
        File.Copy(SettingsFile, behind);
        using (var run = LaunchToMenu())
        {
            Main.SetTotalCoins(900000);
            Save(run);
            Network.DeleteProfileFromSettings();
            Until(run, () => run.Settings.Has("ResultsDue"));
        }
        using (var other = Launch(behind, Device, Servers))
        {
            Until(other, () => Main.calledStartMain);
            Save(other);
        }

        using var next = Launch();
        Until(next, () => Network.restoreForBothProfiles || Main.calledStartMain);
        Assert.Equal((false, 900000), (Main.calledStartMain, Main.GetTotalCoins()));
    }

    [Fact]
    public void NoSaveBringsBackAProfileThatIsBeingDeleted()
    {
        using var run = LaunchToMenu();
        Save(run);
        var (save, deletion) = (new TaskCompletionSource<HttpResponse>(), new TaskCompletionSource<HttpResponse>());
        Servers.Fault = request => request.Address == Routes.Profile ? save.Task : deletion.Task;
        Network.UpdateProfile();
        run.Step();
        Network.DeleteProfileFromSettings();
        save.SetResult(HttpResponse.Failed(HttpResponse.NoConnection));
        Until(run, () => Servers.Paths[^1] == "GET /deleteZozadiPlayerProfile");
        var requests = Servers.Paths.Count;

        Network.UpdateProfile();
        run.Step(5);
        Assert.False(IsDialogUp);

        // The player keeps his profile after all, and only now is it saved again.
        deletion.SetResult(HttpResponse.Failed(HttpResponse.NoConnection));
        Until(run, () => IsDialogUp);
        Servers.Fault = _ => null;
        Save(run);
        Assert.Equal(requests + 1, Servers.Paths.Count);
    }

    /// <summary>A server hands back the player's own profile with something changed, as if another computer had gone on from it.</summary>
    [Theory]
    [InlineData("\"coins\":12000", "\"coins\":5", false)]
    [InlineData("\"coins\":12000", "\"coins\":-5", true)]
    [InlineData("\"rank\":3,", "\"rank\":2,", true)]
    [InlineData("\"xp\":10,", "\"xp\":9,", true)]
    [InlineData("\"xp\":10,", "\"xp\":4294967296,", true)]
    [InlineData("\"g2\":1", "\"g2\":0", true)]
    [InlineData("\"AccessoryIntel\":1", "\"AccessoryIntel\":0", true)]
    public void ACopyThatHasLessIsNotTakenUnaskedWhateverItClaims(string text, string changed, bool isAsked)
    {
        var saved = "";
        using (var run = LaunchToMenu())
        {
            Main.RestoreRank(3, 10);
            run.Settings.SetInt("GunsOwned1", 1);
            run.Settings.SetInt("AccessoryIntel", 1);
            saved = SaveAndOverhear(run);
            // A league belongs to its server, so it doesn't count as progress that this one lacks.
            run.Settings.SetInt("CurrentLeagueScore", 300);
        }
        Assert.True(WebRecord.TryParse<CPlayerProfileGetResponse>(saved.Replace(text, changed), out var profile));
        profile.profileText = SavedElsewhere(profile.profileText.Replace(text, changed));
        HandOut(WebRecord.ToText(profile));

        using var next = Launch();
        Until(next, () => Network.restoreForBothProfiles || Main.calledStartMain);
        Assert.Equal((isAsked, isAsked ? 12000 : 5), (Network.restoreForBothProfiles, Main.GetTotalCoins()));
    }

    [Fact]
    public void TheDevicesOwnSaveIsNotTakenBackAltered()
    {
        var saved = "";
        using (var run = LaunchToMenu())
            saved = SaveAndOverhear(run);
        var altered = saved.Replace("\"coins\":12000", "\"coins\":5");
        HandOut(altered);

        using var next = LaunchToMenu();
        Assert.Equal(12000, Main.GetTotalCoins());
    }

    [Fact]
    public void AServerPutBackToAnEarlierEveningTakesNothingAndAsksNothing()
    {
        var backup = "";
        using (var run = LaunchToMenu())
            backup = SaveAndOverhear(run);
        Servers.Fault = _ => null;
        using (var run = LaunchToMenu())
        {
            Main.SetTotalCoins(5);
            Save(run);
        }
        HandOut(backup);

        using var next = Launch();
        Until(next, () => Network.restoreForBothProfiles || Main.calledStartMain);
        Assert.Equal((false, 5), (Network.restoreForBothProfiles, Main.GetTotalCoins()));
    }

    /// <summary>A running game is copied, by a backup or to a second computer; both go on, and neither earns anything but money.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACopyOfARunningGameDoesNotOverwriteItsLaterSaves(bool savesLast)
    {
        var copy = SettingsFile + ".copy";
        var early = "";
        using (var run = LaunchToMenu())
        {
            early = SaveAndOverhear(run);
            Main.SetTotalCoins(5);
            run.Settings.Flush();
            using (var file = new SqliteSettingsFile(SettingsFile))
            using (var backup = new SqliteSettingsFile(copy))
            {
                backup.Load();
                backup.Commit(file.Load().ToDictionary(entry => entry.Key, entry => (object?)entry.Value));
            }
            Main.SetTotalCash(500);
            Save(run);
        }
        if (savesLast)
        {
            HandOut(early);
            using var other = Launch(copy, Device, Servers);
            Until(other, () => Main.calledStartMain);
            Save(other);
            Servers.Fault = _ => null;
        }

        using var next = Launch(savesLast ? SettingsFile : copy, Device, Servers);
        Until(next, () => Network.restoreForBothProfiles || Main.calledStartMain);
        Assert.False(Main.calledStartMain);
    }

    [Fact]
    public void ALesserCareerFromAnotherServerDoesNotOverwriteThisOnes()
    {
        using (var run = LaunchToMenu())
        {
            Main.playerStats.SetTotalGamesPlayed(11);
            Save(run);
        }
        using (var run = Launch(() => World.Current.Web.Server = "friend"))
            run.Settings.SetInt("totalGamesPlayed", 3);

        using var next = Launch();
        Until(next, () => Network.restoreForBothProfiles || Main.calledStartMain);
        Assert.False(Main.calledStartMain);
    }

    /// <summary>Earlier versions sent the fields alone, and kept marks for each server and for runs that saved nothing.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEarlierVersionsSavedGameKeepsEverythingAndTellsTheServer(bool wasAtFriends)
    {
        string answer;
        using (var run = LaunchToMenu())
        {
            run.Settings.SetInt("AccessoryIntel", 1);
            Assert.True(WebRecord.TryParse<CPlayerProfile>(SaveAndOverhear(run), out var profile));
            Assert.True(WebRecord.TryParse<CPlayerDataToUpdate>(profile.profileText, out var data));
            run.Settings.SetString(wasAtFriends ? "InstallationId@friend" : "InstallationId", $"{data.by} 01234567:0");
            if (wasAtFriends)
                run.Settings.SetString("InstallationId", "89abcdef:3");
            data.x = null;
            profile.profileText = WebRecord.ToText(data);
            answer = WebRecord.ToText(profile);
        }
        var saved = "";
        Servers.Fault = request =>
        {
            saved = request.Form?[2].Value ?? saved;
            return request.Form == null && request.Address.StartsWith(Routes.Profile) ? Answer(answer) : null;
        };

        using var next = LaunchToMenu();
        Until(next, () => next.Settings.GetInt("ProfileUnsaved") == 0);
        Assert.Equal(1, next.Settings.GetInt("AccessoryIntel"));
        Assert.Contains("AccessoryIntel", saved);
    }

    /// <summary>The current server's copy has been played on elsewhere; of the saves at home it knows nothing.</summary>
    [Fact]
    public void OfAnEarlierVersionsMarksThoseOfThePresentServerCount()
    {
        string answer;
        using (var run = LaunchToMenu())
        {
            Assert.True(WebRecord.TryParse<CPlayerProfile>(SaveAndOverhear(run), out var profile));
            Assert.True(WebRecord.TryParse<CPlayerDataToUpdate>(profile.profileText, out var data));
            run.Settings.SetString("InstallationId@friend", data.by);
            run.Settings.SetString("InstallationId", "89abcdef:3");
            data.by += " 01234567:1";
            profile.profileText = WebRecord.ToText(data);
            answer = WebRecord.ToText(profile);
        }
        HandOut(answer);

        using var next = Launch(() => World.Current.Web.Server = "friend");
        Until(next, () => Network.restoreForBothProfiles || Main.calledStartMain);
        Assert.False(Network.restoreForBothProfiles);
    }

    /// <summary>The key of an account was copied to a computer where somebody has played already.</summary>
    [Theory]
    [InlineData(true, 500)]
    [InlineData(false, 900)]
    public void AnotherAccountTakesNoProgressUnasked(bool isAccounts, int coins)
    {
        PlayUnder(signedIn: true, "Ada", coins: 500);
        Device = Device with { Id = "fedcba9876543210fedcba9876543210" };
        const string othersKey = "9876543210";
        using (var network = new HttpTransport(() => Task.FromResult(Servers.Address), othersKey))
        using (var run = Launch(SettingsFile, Device with { AccountKey = othersKey, DataFolder = Path.GetDirectoryName(SettingsFile) }, network))
        {
            Until(run, () => Main.calledStartMain);
            Main.SetTotalCoins(900);
            run.Settings.SetString("PlayerName", "Bo");
            Save(run);
        }

        using (var run = Launch())
        {
            Until(run, () => Network.restoreForBothProfiles);
            Assert.Equal(("Ada", "Bo"), (Network.profile1PlayerName, Network.profile2PlayerName));
            ChooseCard(isAccounts ? 0 : 1);
            Until(run, () => Main.calledStartMain);
            Assert.Equal(coins, Main.GetTotalCoins());
        }
        using (LaunchToMenu())
            Assert.Equal(coins, Main.GetTotalCoins());
    }

    [Fact]
    public void GameKilledDuringItsFirstSaveKeepsItsProgress()
    {
        var killed = Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(SettingsFile)!, "killed")).FullName;
        using (var run = LaunchToMenu())
        {
            Main.SetTotalCoins(7777);
            Servers.Fault = request =>
            {
                if (request.Form == null)
                    return null;
                // A game that has been killed sends nothing more.
                if (Directory.GetFiles(killed).Length > 0)
                    return Task.FromResult(HttpResponse.Failed("gone"));
                foreach (var part in Directory.GetFiles(Path.GetDirectoryName(SettingsFile)!, "settings.db*"))
                    File.Copy(part, Path.Combine(killed, Path.GetFileName(part)));
                return null;
            };
            Network.UpdateProfile();
            Until(run, () => run.Settings.GetInt("FirstTimeAppOpen") == 1);
        }
        Servers.Fault = _ => null;
        foreach (var part in Directory.GetFiles(killed))
            File.Copy(part, Path.Combine(killed, "..", Path.GetFileName(part)), overwrite: true);

        using var next = LaunchToMenu();

        Assert.Equal(7777, Main.GetTotalCoins());
    }

    [Fact]
    public void SavesGoOneByOneAndTheNewestWins()
    {
        var forms = new List<string>();
        var gate = new TaskCompletionSource<HttpResponse>();
        using (var run = LaunchToMenu())
        {
            Save(run);
            Servers.Fault = request =>
            {
                if (request.Form == null)
                    return null;
                forms.Add(request.Form[2].Value);
                return forms.Count == 1 ? gate.Task : null;
            };
            foreach (var coins in new[] { 1, 2, 3 })
            {
                Main.SetTotalCoins(coins);
                Network.UpdateProfile();
                run.Step(3);
                // On a busy machine, the first upload may take long to start.
                Until(run, () => forms.Count > 0);
                Thread.Sleep(20);
            }
            Assert.Single(forms);
            // The window closes while the first upload is still on its way.
            _ = Task.Delay(100).ContinueWith(_ => gate.SetResult(new HttpResponse([])));
        }

        Assert.Equal(2, forms.Count);
        Assert.Contains("\"coins\":3,", forms[1]);
    }

    [Fact]
    public void ChangesBetweenSavesSurviveAStart()
    {
        using (var run = LaunchToMenu())
        {
            Save(run);
            Main.SetCurrentEquippedGunId(Main.GUN_MM);
        }

        using var next = LaunchToMenu();
        Assert.Equal((Main.GUN_MM, true), (Main.GetCurrentEquippedGunId(), Main.playerName.Length > 2));
    }

    [Fact]
    public void MirrorKeepsWhatThePlayerOwns()
    {
        using var run = LaunchToMenu();
        var stored = run.Settings;
        var upgrade = (int)UpgradeTimers.UpgradeTimerEnums.GUN3_CLIP2;
        (string Key, int Value)[] values =
        [
            ("Gun0BarrelUpgrade0", 1), ("Gun0BarrelUpgrade2", 1), ("Gun4SkinUpgrade0", 1), ("ArmorBodyUpgrade0", 1), ("GunsOwned2", 1),
            ("numMatchesFovSS3", 7), ("threeStarAchivementCounters19", 8), ("UpgradeOnUpgradeId", upgrade), ("winCount", 6),
        ];
        foreach (var (key, value) in values)
            stored.SetInt(key, value);
        stored.SetString($"UTO_TimeDateInfo{upgrade}", "05/04/2030 12:00:00");
        stored.SetString("LastShowedPromotionRank", "Silver2");

        var text = Network.GetPlayerDataToSend();
        stored.SetString("LastShowedPromotionRank", "Gold1");
        Assert.True(WebRecord.TryParse<CPlayerDataToUpdate>(text, out var data));
        data.od = [1];
        Network.SetPlayerDataReceived(data);

        Assert.All(values, entry => Assert.Equal(entry, (entry.Key, entry.Key == "Gun0BarrelUpgrade2" ? 1 - stored.GetInt(entry.Key) : stored.GetInt(entry.Key))));
        Assert.Equal((1, 1, 0, 0), (stored.GetInt("Gun0BarrelUpgrade1"), stored.GetInt("MMItemUpgradeIsOn"), stored.GetInt("APItemUpgradeIsOn"), stored.GetInt("oneStarAchivementDone1")));
        Assert.Equal(("Silver2", "05/04/2030 12:00:00"), (stored.GetString("LastShowedPromotionRank"), stored.GetString($"UTO_TimeDateInfo{upgrade}")));
        Assert.StartsWith("""{"kt":999,"g1":1,"g2":0,"g3":1,""", text);
    }

    [Fact]
    public async Task ProgressGoesWithThePlayerFromServerToServer()
    {
        var home = Servers;
        Play(home, WebClient.HomeServer, coins: 12650);
        var folder = Path.Combine(Path.GetDirectoryName(SettingsFile)!, "other");
        await using var other = await Servers.Start(folder);

        Assert.Equal(12650, Play(other, "duels.example:8080", coins: 50000));
        Assert.Equal(50000, Play(home, WebClient.HomeServer, coins: 700, isSaved: false));
        Assert.Equal(700, Play(other, "duels.example:8080", coins: 60000));
        Assert.Equal(60000, Play(home, WebClient.HomeServer, coins: 800));
        // On a second computer, which has never been to the other server.
        Assert.Equal(800, Play(home, WebClient.HomeServer, coins: 900, file: "there.db"));
        Assert.Equal(900, Play(other, "duels.example:8080", coins: 1000, file: "there.db"));
        Assert.Equal(1000, Play(other, "duels.example:8080", coins: 1100));

        int Play(Servers servers, string name, int coins, bool isSaved = true, string file = "settings.db")
        {
            var data = Path.GetDirectoryName(SettingsFile)!;
            using var run = Launch(Path.Combine(data, file), Device with { DataFolder = data }, servers, () => World.Current.Web.Server = name);
            Until(run, () => Main.calledStartMain || run.Main.restoreProfileFromStart);
            if (run.Main.restoreProfileFromStart)
            {
                run.Settings.SetInt("FirstTimeAppOpen", 1);
                run.Main.startLoadingMainSceneFromStartScene = true;
                Until(run, () => Main.calledStartMain);
            }
            var before = Main.GetTotalCoins();
            Main.SetTotalCoins(coins);
            servers.Fault = request => !isSaved && request.Form != null ? Task.FromResult(HttpResponse.Failed("gone")) : null;
            if (isSaved)
                Save(run);
            return before;
        }
    }

    [Theory]
    [InlineData("\"kt\":999", "\"kt\":1e39")]
    [InlineData("{\"kt\"", "{kt")]
    public void DamagedDetailsDoNotKeepThePlayerOut(string text, string damaged)
    {
        var details = "";
        using (var run = LaunchToMenu())
        {
            Save(run);
            details = Network.GetPlayerDataToSend().Replace(text, damaged);
            run.Settings.SetFloat("fastestKillTime", float.PositiveInfinity);
        }
        var answer = WebRecord.ToText(new CPlayerProfileGetResponse { userID = "a", coins = 77, profileText = details });
        HandOut(answer);

        using var next = LaunchToMenu();

        Assert.Equal((PlayerStats.NoKillTime, 0), (Main.playerStats.fastestKillTime, next.World.ErrorCount));
    }

    [Fact]
    public void RewardIsPaidOnce()
    {
        Servers.Fault = request => request.Address.StartsWith("/getZozadiNotification")
            ? Answer("""{"m_notifications":[{"notifID":"a","notifType":1},{"notifID":"b","notifType":3,"notifParam3":"1,250"},{"notifID":"c","notifType":3,"notifParam3":"2"},{"notifID":"b","notifType":2,"notifParam3":"2,50"}]}""")
            : request.Address.StartsWith("/updateZozadiNotification") ? Answer("OK") : null;
        using var run = LaunchToMenu();

        Network.GetServerNotification();
        Until(run, () => Main.DoneLoadingNotifications);
        Network.SendUpdateNotificationToServer("b");
        Network.SendUpdateNotificationToServer("b");
        Network.SendUpdateNotificationToServer("c");
        Until(run, () => Network.notificationData.m_notifications.Count(message => message.notificationStatus) == 3);
        Thread.Sleep(50);
        run.Step(3);

        Assert.Equal((12250, 90), (Main.GetTotalCoins(), Main.GetTotalCash()));
        Assert.Equal(["b", "c", "b", "a"], Network.notificationData.m_notifications.Select(message => message.notifID));
    }

    /// <summary>The first upgrade's id is 0, which also stands for none.</summary>
    [Theory]
    [InlineData(UpgradeTimers.UpgradeTimerEnums.GUN1_SCOPE1, 0)]
    [InlineData(UpgradeTimers.UpgradeTimerEnums.GUN1_SCOPE1, 3)]
    [InlineData(UpgradeTimers.UpgradeTimerEnums.HELMET1_TIMER, 3)]
    public void PaidUpgradeComesWithTheProfile(UpgradeTimers.UpgradeTimerEnums upgrade, int hours)
    {
        var id = (int)upgrade;
        var expected = hours == 0 ? (1, 0, 0) : (0, 1, 1);
        using (var run = LaunchToMenu())
        {
            Save(run);
            UpgradeTimers.ActivateUpgrade(id);
            run.Wait(TimeSpan.FromHours(hours));
            UpgradeTimers.Start();
            Save(run);
            Assert.Equal(expected, State());
        }
        File.Delete(SettingsFile);

        using var next = Launch();
        Until(next, () => next.Main.restoreProfileFromStart);
        next.Settings.SetInt("FirstTimeAppOpen", 1);
        next.Main.startLoadingMainSceneFromStartScene = true;
        Until(next, () => Main.calledStartMain);
        UpgradeTimers.initUpgradePrefs();
        Assert.Equal(expected, State());

        (int, int, int) State() => (UpgradeTimers.IsUpgradeActivationOn(id), UpgradeTimers.IsUpgradeActivationComplete(id), UpgradeTimers.getUpgradeNotificationStatus(id));
    }

    [Fact]
    public void PurchaseIsOnDiskBeforeTheServerHearsOfIt()
    {
        using var run = LaunchToMenu();
        Save(run);
        object? onDisk = null;
        Servers.Fault = request =>
        {
            if (request.Form != null)
            {
                using var file = new SqliteSettingsFile(SettingsFile);
                onDisk ??= file.Load()["totalCoins"];
            }
            return null;
        };
        Main.SetTotalCoins(11300);
        Save(run);

        Assert.Equal(11300, onDisk);
    }

    [Fact]
    public void ARewardThatCantBeConfirmedNeitherHoldsUpThePlayerNorIsLost()
    {
        var isFull = true;
        Servers.Fault = request => request.Address.StartsWith("/getZozadiNotification")
            ? Answer("""{"m_notifications":[{"notifID":"b","notifType":3,"notifParam3":"1,250"}]}""")
            : !request.Address.StartsWith("/updateZozadiNotification") ? null
            : isFull ? Task.FromResult(HttpResponse.Failed("HTTP/1.1 500 Internal Server Error")) : Answer("OK");
        for (var launch = 0; launch < 2; launch++)
        {
            using var run = LaunchToMenu();
            Main.DoneLoadingNotifications = false;
            Network.GetServerNotification();
            Until(run, () => Main.DoneLoadingNotifications);
            Main.DoneLoadingNotifications = false;
            Network.SendUpdateNotificationToServer("b");
            if (isFull)
            {
                Until(run, () => IsDialogUp);
                Dialog.OnGoOnClick();
            }
            Until(run, () => Main.DoneLoadingNotifications);
            Assert.Equal((isFull ? 12000 : 12250, false), (Main.GetTotalCoins(), IsDialogUp));
            isFull = false;
        }
    }

    /// <summary>The window closes while the confirmation is on its way; it arrives, or it does not.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void RewardOutlivesAClosedWindowAndIsPaidOnce(bool arrives)
    {
        const string waiting = """{"m_notifications":[{"notifID":"b","notifType":3,"notifParam3":"1,250"}]}""";
        var isConfirmed = false;
        var isAnswering = false;
        Servers.Fault = request =>
        {
            if (request.Address.StartsWith("/getZozadiNotification"))
                return Answer(isConfirmed ? """{"m_notifications":[]}""" : waiting);
            if (!request.Address.StartsWith("/updateZozadiNotification"))
                return null;
            isConfirmed = arrives || isAnswering;
            return isAnswering ? Answer("OK") : new TaskCompletionSource<HttpResponse>().Task;
        };
        using (var run = LaunchToMenu())
        {
            Save(run);
            FetchRewards(run);
            Network.SendUpdateNotificationToServer("b");
            run.Step(3);
            Assert.Equal(12000, Main.GetTotalCoins());
        }

        isAnswering = true;
        for (var launch = 0; launch < 2; launch++)
        {
            using var run = LaunchToMenu();
            FetchRewards(run);
            if (Network.notificationData.m_notifications.Count > 0)
                Network.SendUpdateNotificationToServer("b");
            Until(run, () => Main.GetTotalCoins() != 12000);
            Assert.Equal(12250, Main.GetTotalCoins());
        }

        static void FetchRewards(GameRun run)
        {
            Main.DoneLoadingNotifications = false;
            Network.GetServerNotification();
            Until(run, () => Main.DoneLoadingNotifications);
        }
    }

    /// <summary>Loses the connection whenever the game saves.</summary>
    private void LoseSaves() => Servers.Fault = request => request.Form != null ? Task.FromResult(HttpResponse.Failed(HttpResponse.NoConnection)) : null;

    /// <summary>Answers with this profile, whatever the server has.</summary>
    private void HandOut(string profile) =>
        Servers.Fault = request => request.Form == null && request.Address.StartsWith(Routes.Profile) ? Answer(profile) : null;

    /// <summary>Adds another computer's save to the version vector, with which the record ends.</summary>
    private static string SavedElsewhere(string record) => record[..^2] + " other:1\"}";

    /// <returns>The profile as the server received it.</returns>
    private string SaveAndOverhear(GameRun run)
    {
        var saved = "";
        Servers.Fault = request =>
        {
            saved = request.Form?[2].Value ?? saved;
            return null;
        };
        Save(run);
        return saved;
    }

    /// <param name="place">0 for the account's profile, 1 for the device's, 2 for a new one.</param>
    private static void ChooseCard(int place)
    {
        var start = new SceneObject("Dialogs", active: false).Add<StartScript>();
        RestoreDialogs.Add(start);
        start.restoreCanvasBothObj.SetActive(true);
        start.restoreCanvasBothObj.GetAllBelow<Button>()[place].Press();
        if (place == 2)
            World.Current.Canvases.Single(canvas => canvas.IsRunning && canvas.Object.Name == "New profile?").Object.FindBelow("Yes")!.Get<Button>()!.Press();
    }

    /// <summary>Leaves a profile on the server, as an earlier installation would.</summary>
    private void PlayUnder(bool signedIn, string name, int coins, bool keepsSettings = false)
    {
        using (var run = Launch(() => Main.SignInToPlatform = signedIn ? Main.SignInToPlatform : NoSignIn))
        {
            Until(run, () => Main.calledStartMain);
            Main.RestoreRank(3, 10);
            Main.SetTotalCoins(coins);
            run.Settings.SetString("PlayerName", name);
            run.Settings.SetInt("AccessoryIntel", 1);
            run.Settings.SetInt("MissionLevelUnlocked", 1);
            run.Settings.SetInt("totalEarningsSoft", 1);
            run.Settings.SetInt("totalEarningsPremium", 1);
            Save(run);
        }
        if (!keepsSettings)
            File.Delete(SettingsFile);
    }
}
