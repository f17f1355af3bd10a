using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The display over the match: buttons, health, rounds and the scope's marks.</summary>
public sealed partial class InGameMenu : Behaviour
{
}
