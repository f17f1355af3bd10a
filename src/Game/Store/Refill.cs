using Vostrel.Engine;
using Vostrel.Game.Content;
using static Vostrel.Game.logicScript;

namespace Vostrel.Game;

/// <summary>How much energy, or how many thermal charges there are, and the ways to more: wait, watch or buy.</summary>
internal sealed class Refill : Behaviour
{
    private const double BlinkSeconds = 2;

    private logicScript _menu = null!;
    private videoAdReward _kind;
    private Text _count = null!;
    private Text _wait = null!;
    private PackCard _free = null!;
    private PackCard _bought = null!;
    private (int, int, int, int, bool) _shown;

    private bool IsEnergy => _kind == videoAdReward.energy;

    public static void Add(logicScript menu, SceneObject column, videoAdReward kind, Action<SceneObject> buy) =>
        column.Add<Refill>(refill =>
        {
            (refill._menu, refill._kind) = (menu, kind);
            refill.Build(column, buy);
        });

    protected override void Enabled()
    {
        _shown = default;
        Frame();
    }

    protected override void Frame()
    {
        var isLow = IsEnergy && Main.fuelCount < Main.GetMinimumEnergyRequired();
        _wait.Color = !isLow ? Theme.Muted : Time.RealNow % BlinkSeconds < BlinkSeconds / 2 ? Theme.Accent : Theme.Accent.WithAlpha(0.45f);
        var isFull = IsEnergy && Main.fuelCount >= Main.MAX_FUEL_COUNT;
        var ad = _menu.RewardedAds[(int)_kind];
        var pause = ad.IsOpen ? -1 : (int)ad.Left.TotalSeconds;
        var count = IsEnergy ? Main.fuelCount : Main.GetTotalThermalOwned();
        // Writing texts that stay the same would leave garbage in every frame.
        var now = (count, pause, IsEnergy ? SecondsToEnergy() : 0, Localization.CurrentId, true);
        if (now == _shown)
            return;
        _shown = now;

        // Near the cap, a refill brings less energy.
        _free.Write();
        _bought.Write();
        _count.Value = IsEnergy ? EnergyText : Numbers.Grouped(count);
        _wait.Value = IsEnergy ? WaitText : Term("Owned:");
        _free.Note.Value = pause < 0 ? "" : ScriptLocalization.Get(
            "waitForTime", $"{pause / 3600:00}", $"{pause / 60 % 60:00}", $"{pause % 60:00}");
        _free.Button.IsInteractable = pause < 0 && !isFull;
        _bought.Button.IsInteractable = !isFull;
    }

    private static string Term(string term) => ScriptLocalization.Get(term);

    private void Build(SceneObject column, Action<SceneObject> buy)
    {
        var icon = IsEnergy ? HudIcons.Energy : HudIcons.Thermal;
        var line = PageKit.Line(column, 72);
        PageKit.Picture(line, icon, 56, IsEnergy ? Theme.Accent : null);
        _count = PageKit.Heading(line, "", 56);
        _wait = Ui.Label(line, "", Theme.Large).Grow();

        var ways = PageKit.Grid(column, PackCard.Width - 20, PackCard.Height);
        var goods = IsEnergy ? Goods.Energy : Goods.Thermal;
        _free = PackCard.Add(ways, goods[0], DescribeFree, () => "", () => Term("Watch ad"), _ => Watch());
        _bought = PackCard.Add(ways, goods[1], DescribeBought, () => "", DescribePrice, buy, MenuIcons.Cash);
    }

    private void Watch()
    {
        if (IsEnergy)
            _menu.HandleOnEnergyWatchAdClick();
        else
            _menu.HandleOnThermalWatchAdClick();
    }

    private string DescribeFree() => IsEnergy ? DescribeEnergy(Main.instance.LifeAdRefill) : DescribeThermal(Main.instance.ThermalAdRefill);

    private string DescribeBought() => IsEnergy ? DescribeEnergy(Main.numEnergyPerBuy) : DescribeThermal(Main.thermalIapPackCount);

    private string DescribePrice() => Numbers.Grouped(IsEnergy ? Main.energyCost : Main.thermalCost);

    private static string DescribeThermal(int charges) => ScriptLocalization.Get("ThermalPack", charges);

    /// <summary>Names the units that fit below the cap, or all of them at the cap. A pack as large as the cap is a full refill.</summary>
    private static string DescribeEnergy(int units) => units < Main.MAX_FUEL_COUNT
        ? ScriptLocalization.Get("xEnergyBars", Main.EnergyThatFits(units) is > 0 and var fits ? fits : units)
        : Term("FUll refill");
}
