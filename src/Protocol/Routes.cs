namespace Vostrel.Protocol;

/// <summary>The servers' endpoints, as paths below their address.</summary>
public static class Routes
{
    /// <summary>For testing the connection.</summary>
    public const string Home = "/";

    /// <summary>Shared servers answer a challenge here, to prove that they are the user's own.</summary>
    public const string Proof = "/proof";

    public const string Time = "/getZozadiTime";
    public const string GameData = "/getJSONData";

    /// <summary>GET fetches the profile, POST saves it.</summary>
    public const string Profile = "/getZozadiPlayerProfile";

    public const string DeleteProfile = "/deleteZozadiPlayerProfile";
    public const string MoveProfile = "/replaceZozadiPlayerProfile";
    public const string PushToken = "/zozadiFCMRegistration";

    public const string Session = "/getZozadiSession";

    /// <summary>GET fetches the league's leaderboard, POST reports a duel.</summary>
    public const string DuelScore = "/getZozadiDailyScore";

    /// <summary>GET fetches the daily leaderboard, POST reports a match.</summary>
    public const string GloryScore = "/getZozadiDailyGloryScore";

    /// <summary>GET fetches the leaderboard of wins or of kills, POST reports a player's total.</summary>
    public const string TotalScore = "/totalScore";

    /// <summary>The persistent connection to the room service.</summary>
    public const string Rooms = "/rooms";

    public const string Notifications = "/getZozadiNotification";
    public const string ConfirmNotification = "/updateZozadiNotification";
}

/// <summary>Responses in plain text instead of JSON, by which the game knows how its request went.</summary>
public static class TextResponses
{
    public const string ProfileNotFound = "Profile Not Found.";
    public const string ProfileSaved = "Player Profile Saved";
    public const string ProfileDeleted = "Player Profile Deleted";
    public const string ProfileMoved = "UserID changed successfully";
}
