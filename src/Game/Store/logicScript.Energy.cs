namespace Vostrel.Game;

// What a player without energy is told.
public sealed partial class logicScript
{
    private void WarnOfLowEnergy()
    {
        if (!IsLessonDue && !HasEnergy)
            Teach(Term("Low_energy"));
    }

    private void BuyEnergyButton() => WarnOfLowEnergy();
}
