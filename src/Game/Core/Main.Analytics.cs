using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The number of a lesson's first step.</summary>
internal enum LessonStart
{
    Rifle = 4,
    Barrel = 9,
    Wind = 15,
    Scope = 17,
}

// Analytics: named events of what the player does.
public sealed partial class Main
{
    /// <summary>Raised for each analytics event. The parameters are null when it has none.</summary>
    public static event Action<string, IReadOnlyDictionary<string, object>?>? EventLogged;

    /// <param name="val">Not used.</param>
    public static void logEvent(string event_description, int val = 0)
    {
        Log.Write($"$$$ logEvent Event {event_description}");
        EventLogged?.Invoke(event_description, null);
    }

    public static void logEventWithParams(string event_description, Dictionary<string, object> dict)
    {
        Log.Write($"$$$$ Event {event_description}");
        EventLogged?.Invoke(event_description, dict);
    }

    /// <summary>Reports the tutorial's next step, or the first one of this lesson, from which the count then goes on.</summary>
    internal static void CountTutorialStep(LessonStart? lesson = null)
    {
        var step = (int?)lesson ?? Stored.GetInt("TUTORIAL_STEP") + 1;
        Stored.SetInt("TUTORIAL_STEP", step);
        logEvent($"Tutorial_Step_{step}");
    }

    /// <summary>Only writes to the log, without raising EventLogged.</summary>
    public static void logEventWithParams(string event_description, string Count) =>
        Log.Write($"$$$ logEventWithParams Event{event_description} :: count {Count}");
}
