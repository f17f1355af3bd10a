using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The opponent on the versus screen: a shadow until he is found.
public sealed partial class logicScript
{
    private const float RevealSeconds = 0.7f;

    private static readonly Color Unknown = new(0.02f, 0.025f, 0.035f);

    public SceneObject opponentObj = null!;

    /// <summary>Springs forward when the two have met.</summary>
    public UiRect versusSign = null!;

    private readonly List<MeshRenderer> _opponentLook = [];
    private SceneObject? _opponentGun;

    private void ShowShadowOfOpponent()
    {
        // It would stand between the two.
        bulletObj.Object.Parent!.SetActive(false);
        // Glory has several of them.
        opponentObj.SetActive(!Main.instance.isGloryModeOn);
        ArmOpponent(0, 0, 0, 0);
        TintOpponent(0);
    }

    private void DismissOpponent()
    {
        opponentObj.SetActive(false);
        bulletObj.Object.Parent!.SetActive(true);
    }

    private void RevealOpponent()
    {
        ArmOpponent(
            Math.Clamp(Main.opponentSelectedGunId, 0, Main.NumGuns - 1),
            ArmourOfOpponent(Main.Armor_HEAD), ArmourOfOpponent(Main.Armor_BODY), ArmourOfOpponent(Main.Armor_LIMBS));
        World.Tweens.Value(0, 1, RevealSeconds, TintOpponent, opponentObj).Ease(Ease.InOutQuad);
        opponentObj.Find("BlastDust")?.Get<Particles>()?.Play();
        versusSign.Object.LocalScale = new Vector3(1.7f);
        World.Tweens.Scale(versusSign.Object, Vector3.One, RevealSeconds / 2).Ease(Ease.OutQuad);
        gunSelecSound.Play();
    }

    private static int ArmourOfOpponent(int piece)
    {
        var count = 0;
        for (var level = 0; level < Main.NUM_HEALTH_UPGRADES; level++)
            count += Main.OpponentArmorOwnedData[level, piece] == 1 ? 1 : 0;
        return count;
    }

    private void ArmOpponent(int gun, int head, int body, int limbs)
    {
        _opponentGun?.Destroy();
        _opponentGun = Soldier.Arm(opponentObj, (CGunModels.GunModels)(gun * 2));
        opponentObj.Find("Figure/Armour")!.Get<MeshRenderer>()!.Mesh = ArmourMesh.Get(head, body, limbs);
        _opponentLook.Clear();
        _opponentLook.AddRange(opponentObj.Find("Figure")!.GetAllBelow<MeshRenderer>());
        _opponentLook.AddRange(_opponentGun.GetAllBelow<MeshRenderer>());
    }

    private void TintOpponent(float light)
    {
        foreach (var part in _opponentLook)
            part.Tint = Color.Lerp(Unknown, Color.White, light);
    }
}
