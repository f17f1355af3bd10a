using Vostrel.Engine;

namespace Vostrel.Game;

// Which picture the scope shows.
public sealed partial class InGameMenu
{
    /// <summary>The basic one, then four for each gun.</summary>
    public Texture[] scopeTextures = [];
    public Texture? currentScopeTex;

    public void LoadCurrentScope()
    {
    }
}
