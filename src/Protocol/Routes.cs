namespace Vostrel.Protocol;

/// <summary>The servers' addresses, below the one that they are reached at.</summary>
public static class Routes
{
    /// <summary>Answers whoever wants to know whether there is a connection.</summary>
    public const string Home = "/";

    /// <summary>Shared servers prove here that they are the ones that the user's own folder names.</summary>
    public const string Proof = "/proof";

    public const string Time = "/getZozadiTime";
    public const string GameData = "/getJSONData";

    /// <summary>GET fetches the profile, POST saves it.</summary>
    public const string Profile = "/getZozadiPlayerProfile";

    public const string DeleteProfile = "/deleteZozadiPlayerProfile";
    public const string MoveProfile = "/replaceZozadiPlayerProfile";
    public const string PushToken = "/zozadiFCMRegistration";

    public const string Session = "/getZozadiSession";

    /// <summary>GET fetches the league's board, POST reports a duel.</summary>
    public const string DuelScore = "/getZozadiDailyScore";

    /// <summary>GET fetches the day's board, POST reports a match.</summary>
    public const string GloryScore = "/getZozadiDailyGloryScore";

    /// <summary>GET fetches the board of wins or of kills, POST reports a player's total.</summary>
    public const string TotalScore = "/totalScore";

    /// <summary>The persistent connection to the room service.</summary>
    public const string Rooms = "/rooms";

    public const string Notifications = "/getZozadiNotification";
    public const string ConfirmNotification = "/updateZozadiNotification";
}

/// <summary>Answers that are a sentence instead of JSON, by which the game knows how it went.</summary>
public static class Answers
{
    public const string ProfileNotFound = "Profile Not Found.";
    public const string ProfileSaved = "Player Profile Saved";
    public const string ProfileDeleted = "Player Profile Deleted";
    public const string ProfileMoved = "UserID changed successfully";
}
