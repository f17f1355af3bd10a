using Vostrel.Engine;

namespace Vostrel.Game;

// Texts that are typed while the player watches; the menus use it as well.
public sealed partial class InGameMenu
{
    /// <param name="delay">Seconds for each letter.</param>
    public static void setText_Animated(Text textObj, string newText, float delay) => textObj.Value = newText;
}
