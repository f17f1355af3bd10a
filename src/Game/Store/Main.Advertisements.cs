namespace Vostrel.Game;

// Where everybody finds the advertisements, and the store as the game starts.
public sealed partial class Main
{
    public COrvikAdMobManager adMobManager => field ??= Object.Add<COrvikAdMobManager>();

    private void StartStore() => inAppObj.OnStart();
}
