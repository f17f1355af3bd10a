namespace Vostrel.Engine;

public sealed partial class World
{
    public WebClient Web { get; } = new();
}
