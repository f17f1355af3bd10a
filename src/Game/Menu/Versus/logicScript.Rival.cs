using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The opponent on the versus screen: a silhouette until he is found.
public sealed partial class logicScript
{
    private const float RevealSeconds = 0.7f;

    private static readonly Color Unknown = new(0.02f, 0.025f, 0.035f);

    public SceneObject opponentObj = null!;

    /// <summary>The VS sign, which pops when the opponent is found.</summary>
    public UiRect versusSign = null!;

    private readonly List<MeshRenderer> _opponentLook = [];
    private SceneObject? _opponentGun;

    private void ShowSilhouette()
    {
        // Glory has several opponents, so none of them stands here.
        opponentObj.SetActive(!Main.instance.isGloryModeOn);
        opponentObj.Find("Figure/Armour")!.Get<MeshRenderer>()!.Mesh = null;
        ArmOpponent(Main.GUN_AP, skin: 0);
        TintOpponent(0);
    }

    private void RevealOpponent()
    {
        if (!opponentObj.IsActive)
            return;
        Soldier.WearArmour(opponentObj, Main.OpponentArmorOwnedData);
        ArmOpponent(Math.Clamp(Main.opponentSelectedGunId, 0, Main.NumGuns - 1), Main.OpponentSkin);
        TintOpponent(0);
        World.Tweens.Value(0, 1, RevealSeconds, TintOpponent, opponentObj).Ease(Ease.InOutQuad);
        opponentObj.Find(Soldier.BlastDust)?.Get<ParticleSystem>()?.Play();
        versusSign.Object.LocalScale = new Vector3(1.7f);
        World.Tweens.Scale(versusSign.Object, Vector3.One, RevealSeconds / 2).Ease(Ease.OutQuad);
        gunSelecSound.Play();
    }

    private void ArmOpponent(int gun, int skin)
    {
        _opponentGun?.Destroy();
        _opponentGun = Soldier.Arm(opponentObj, (CGunModels.GunModels)(gun * 2));
        Paint(_opponentGun.Find("Body")?.Get<MeshRenderer>(), GunFinishes[gun][skin]);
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
