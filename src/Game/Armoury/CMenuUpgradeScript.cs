using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>The tabs of the page of gun parts: barrel, scope, magazine, bullet.</summary>
public sealed class CMenuUpgradeScript : Component
{
    private static readonly string[] Events = ["UPGRADE_Barrel", "UPGRADE_Scope", "UPGRADE_Magazine", "UPGRADE_Bullet"];

    public Color nonSelectedColor = Theme.Ink;
    public Color selectedColor = Theme.Accent;
    public Text barrelText = null!;
    public Text scopeText = null!;
    public Text clipText = null!;
    public Text bulletText = null!;

    /// <summary>In the order of the tabs.</summary>
    public Image[] UpgradeImages = [];

    public void HandleOnBarrelClick() => Choose(0);

    public void HandleOnScopeClick() => Choose(1);

    public void HandleOnClipClick() => Choose(2);

    public void HandleBulletClick() => Choose(3);

    public void SetImageColor(int index)
    {
        for (var tab = 0; tab < UpgradeImages.Length; tab++)
            UpgradeImages[tab].Color = tab == index ? selectedColor : nonSelectedColor;
    }

    protected override void Enabled()
    {
        if (logicScript.instance.Alive() is { buyScopeTutorialOn: true })
            HandleOnScopeClick();
    }

    private void Choose(int chosen)
    {
        Text[] captions = [barrelText, scopeText, clipText, bulletText];
        for (var tab = 0; tab < captions.Length; tab++)
            captions[tab].Color = tab == chosen ? selectedColor : nonSelectedColor;
        SetImageColor(chosen);
        Main.logEvent(Events[chosen]);
    }
}
