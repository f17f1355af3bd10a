namespace Vostrel.Engine;

/// <summary>The engine's log: plain lines, to wherever the program points them.</summary>
public static class Log
{
    public static Action<string> Sink { get; set; } = Console.WriteLine;

    /// <summary>False drops every line but those about errors.</summary>
    public static bool Enabled { get; set; } = true;

    /// <summary>Raised with each error, on the thread that met it.</summary>
    public static event Action<string>? ErrorWritten;

    public static void Write(string line)
    {
        if (Enabled)
            Sink(line);
    }

    public static void WriteError(string line)
    {
        Sink(line);
        ErrorWritten?.Invoke(line);
    }
}
