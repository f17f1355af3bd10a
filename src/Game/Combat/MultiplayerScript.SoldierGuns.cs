using Vostrel.Engine;

namespace Vostrel.Game;

// The rifles in the soldiers' hands, and how all rifles are painted.
public sealed partial class MultiplayerScript
{
    public SceneObject gunPlayerObject = null!;
    public SceneObject gunOpponentObject = null!;

    /// <summary>How the computer opponent holds its rifle; its timing follows it as well.</summary>
    public int opponentStanceId;

    // The standard look, then the three skins.
    public Texture[] zuzozureGunTextures = [];
    public Texture[] scottGunTextures = [];
    public Texture[] marksmannGunTextures = [];
    public Texture[] vozuvezaGunTextures = [];
    public Texture[] t7GunTextures = [];

    public void InitGunObject()
    {
    }

    public void updateSkinCameraGun()
    {
    }

    public void updateSkin()
    {
    }

    public void updateSkinOpponent()
    {
    }

    public void SetQuadTex()
    {
    }
}
