using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The computer opponent.</summary>
public sealed partial class BotAI : Behaviour
{
}
