namespace Vostrel.Engine;

public sealed partial class World
{
    private LiveClient? _live;

    public WebClient Web { get; } = new();

    public LiveClient Live => _live ??= new LiveClient(this);
}
