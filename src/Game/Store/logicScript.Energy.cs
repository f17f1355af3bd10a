using Vostrel.Engine;

namespace Vostrel.Game;

// What a player without energy is told.
public sealed partial class logicScript
{
    private const float EnergyNoticeSeconds = 6;

    private Tween? _energyNotice;

    private void WarnOfLowEnergy()
    {
        if (IsLessonDue || HasEnergy)
            return;
        Teach(Term("Low_energy"));
        _energyNotice?.Cancel();
        _energyNotice = World.Tweens.Call(EnergyNoticeSeconds, () => tutorialBarCanvas.Object.SetActive(false), Object);
    }

    private void BuyEnergyButton() => WarnOfLowEnergy();
}
