using Vostrel.Engine;

namespace Vostrel.Game;

// Signs the player in to the platform. There is always an outcome, and it decides under which id the servers know the player.
public sealed partial class Main
{
    /// <summary>Stored as the player's name until the player has chosen one.</summary>
    public const string NoName = "nullString";

    /// <summary>Maximum length of a player's name, chosen or suggested.</summary>
    internal const int MaxNameLength = 10;

    private const double SignInTimeout = 10;

    internal static Func<Task<PlatformPlayer>> SignInToPlatform = PlatformPlayer.SignIn;

    /// <summary>Never read.</summary>
    public static int loginCount;

    /// <summary>The player's name as it is stored: empty, or <see cref="NoName"/>, until there is one.</summary>
    internal static string StoredName
    {
        get => Stored.GetString("PlayerName");
        set => Stored.SetString("PlayerName", value);
    }

    /// <summary>Null until the player has chosen one.</summary>
    internal static string? ChosenName => StoredName is { Length: >= 2 } name && name != NoName ? name : null;

    /// <summary>The name of a player whom the platform doesn't know.</summary>
    internal static string DeviceName => Shorten($"Player_{World.Current.Device.Id[..8]}");

    private Coroutine? _signIn;

    /// <summary>The first sign-in of a run.</summary>
    public void registerPlayServicesListeners()
    {
        SignIn();
        showNoGCIcon = true;
    }

    public static void attemptLogin() => instance.SignIn();

    public void authenticationSucceededEvent(PlatformPlayer player)
    {
        Log.Write("Authentication Succeeded Event");
        showNoGameCenter = showNoGCIcon = false;
        SetPlayer(player.Id, ChosenName ?? player.Name);
        ProfilePic = player_profile_pic = player.Picture;
        multiplayerStatus = ScriptLocalization.Get("Matchmaking in progress");

        Stored.SetString("AuthenticationId", player.Id);
        // A known player whose profile is still under the device's id keeps that id until the profile has moved.
        if (!COrvikNetworkManager.HasProfile || GetOrvikZozadiUserID() != GetOrvikZozadiDeviceID())
            SetOrvikZozadiUserID(player.Id);
        StartScript.NETWORK_STATUS = 1;
    }

    public void authenticationFailedEvent(string error)
    {
        Log.Write($"Authentication Failed Event {error}");
        SetPlayer(GetOrvikZozadiDeviceID(), DeviceName);
        StartScript.NETWORK_STATUS = 2;
    }

    private void SignIn()
    {
        // The answer to an older attempt no longer counts.
        _signIn?.Stop();
        _signIn = StartCoroutine(COrvikNetworkManager.Guard(WaitForPlatform(), () => authenticationFailedEvent("it broke")));
    }

    private IEnumerator<Wait> WaitForPlatform()
    {
        var answer = SignInToPlatform();
        var end = Time.RealNow + SignInTimeout;
        yield return Wait.Until(() => answer.IsCompleted || Time.RealNow > end);

        if (answer.IsCompletedSuccessfully)
            authenticationSucceededEvent(answer.Result);
        else
            authenticationFailedEvent(answer.Exception?.InnerException?.Message ?? "no answer");
    }

    private void SetPlayer(string id, string name)
    {
        playerID = id;
        Stored.SetString("PlayerID", Encrypt(id));
        playerName = Shorten(name);
        Stored.SetString("TmpPlayerName", playerName);
        loginCount = 0;
    }

    private static string Shorten(string name) => name.Length > MaxNameLength ? name[..MaxNameLength] : name;
}
