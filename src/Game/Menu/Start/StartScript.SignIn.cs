namespace Vostrel.Game;

public sealed partial class StartScript
{
    /// <summary>The sign-in: 0 running, 1 done, 2 failed.</summary>
    public static int NETWORK_STATUS;
}
