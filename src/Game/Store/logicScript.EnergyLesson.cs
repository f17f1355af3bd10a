using System.Numerics;

namespace Vostrel.Game;

// The first time that the energy runs out it is filled up for free, before the player's eyes.
public sealed partial class logicScript
{
    /// <summary>On the lesson's own clock, which runs twice as fast up to there.</summary>
    private const float RefillStart = 6.5f;
    private const float RefillStep = 0.5f;
    private const int RefillSteps = 10;

    private float energyTutorialTimer;
    private float energyTutorialBlinkTimer;
    private int energyTutorialStoredFuelCount;
    private int _refillStep;

    private void BeginEnergyLesson()
    {
        if (IsLessonDue || Stored.GetBool("EnergyTutorial") || Main.fuelCount >= Main.GetMinimumEnergyRequired())
            return;
        energyTutorialOn = true;
        energyTutorialTimer = energyTutorialBlinkTimer = 0;
        _refillStep = 0;
        energyTutorialStoredFuelCount = Main.fuelCount;
        ShowMissions(mainPageOn);
        Teach("Low energy");
    }

    private void FirstTimeEnergyAnim()
    {
        if (!energyTutorialOn || IsCovered)
            return;
        energyTutorialTimer += Time.Delta;
        if (energyTutorialTimer < RefillStart)
        {
            energyTutorialTimer += Time.Delta;
            energyTutorialBlinkTimer = (energyTutorialBlinkTimer + Time.Delta) % 1.5f;
            topBarEnergyRemainingText.Value = energyTutorialBlinkTimer < 1 ? EnergyText : " ";
            return;
        }

        var step = (int)((energyTutorialTimer - RefillStart) / RefillStep) + 1;
        if (step > RefillSteps || step >= RefillSteps / 2 && Main.fuelCount >= Main.MAX_FUEL_COUNT)
        {
            EndEnergyLesson();
            return;
        }
        if (step == _refillStep)
            return;
        _refillStep = step;
        if (step == 1)
            Teach("Free refill");
        Main.AddEnergy(energyTutorialStoredFuelCount + step - Main.fuelCount);
        Main.StartEnergyClock();
        topBarEnergyRemainingText.Value = EnergyText;
        UIEffects.scaleElementFromZero(topBarEnergyRemainingText.Object, new Vector3(1.3f), Vector3.One, 0.4f, 0);
        purchase_other_sfx.Play();
    }

    private void EndEnergyLesson()
    {
        energyTutorialOn = false;
        Stored.SetBool("EnergyTutorial", true);
        tutorialBarCanvas.Object.SetActive(false);
        ShowMissions(mainPageOn);
        Main.AddEnergy(Main.MAX_FUEL_COUNT);
        Main.StartEnergyClock();
    }
}
