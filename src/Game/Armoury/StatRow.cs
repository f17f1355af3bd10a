using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>One stat beside the soldier, with its bar. It writes a text only when its number changes, so that a frame leaves no garbage.</summary>
internal sealed class StatRow(Text value, Text best, SceneObject bestBar, Slider fill, SceneObject gainBar, Text gain)
{
    private float _value = float.NaN;
    private float _best = float.NaN;
    private float _gain = float.PositiveInfinity;

    // What this frame wants to show of the next level; NaN shows nothing.
    private float _wantedGain;
    private float _wantedLength;

    /// <summary>The value that the fill moves to.</summary>
    private float _target;

    private bool _isFilling;

    /// <summary>On the page of guns: how far the chosen gun can get, and how far the bar for it has come.</summary>
    private float _reachTarget;

    private float _reach;

    public float Fill
    {
        get => fill.Value;
        set => fill.Value = value;
    }

    public void Show(float number, float max, float maxShare)
    {
        Write(value, ref _value, number, "");
        Write(best, ref _best, max, "");
        best.Color = Theme.Muted;
        SetLength(bestBar, maxShare);
        _wantedGain = _wantedLength = float.NaN;
    }

    /// <summary>Makes the next frame rewrite all numbers, as after a change of language.</summary>
    public void Forget() => _value = _best = _gain = float.PositiveInfinity;

    public void ShowGain(float number) => _wantedGain = number;

    public void ShowGainBar(float length) => _wantedLength = length;

    /// <summary>Shows the gain of the next level, if this frame has named one.</summary>
    public void EndFrame()
    {
        gainBar.SetActive(!float.IsNaN(_wantedLength));
        if (gainBar.IsActiveSelf)
            SetLength(gainBar, _wantedLength);
        if (!float.IsNaN(_wantedGain))
            Write(gain, ref _gain, _wantedGain, "+");
        else if (!float.IsNaN(_gain))
        {
            _gain = float.NaN;
            gain.Value = " ";
        }
    }

    /// <summary>Lets the bar fill from empty.</summary>
    public void Refill(float share)
    {
        fill.Value = share;
        _target = fill.Value;
        fill.Value = 0;
        _isFilling = true;
    }

    /// <summary>Moves the fill a step further towards its target.</summary>
    public void StepFill(float seconds, float pace = StatScale.Pace)
    {
        if (!_isFilling)
            return;
        fill.Value = StatScale.Step(fill.Value, _target, seconds, pace);
        _isFilling = fill.Value <= _target - StatScale.Near;
    }

    /// <summary>Lets both bars grow from nothing, when the page of guns opens.</summary>
    public void OpenOn(float share, float reach)
    {
        Refill(share);
        (_reachTarget, _reach) = (reach, 0);
    }

    /// <summary>Slides both bars from the previous gun's values to the new gun's.</summary>
    public void GlideTo(float share, float reach)
    {
        var before = _target;
        fill.Value = share;
        _target = fill.Value;
        fill.Value = before;
        (_reach, _reachTarget) = (_reachTarget, reach);
    }

    public void Glide(float seconds)
    {
        fill.Value = StatScale.Step(fill.Value, _target, seconds);
        _reach = StatScale.Step(_reach, _reachTarget, seconds);
    }

    /// <summary>Shows how far the chosen gun can get, with the number in the bar's colour.</summary>
    public void ShowReach()
    {
        best.Color = Theme.Good;
        ShowGainBar(_reach);
    }

    private static void Write(Text text, ref float shown, float number, string before)
    {
        if (shown == number)
            return;
        shown = number;
        text.Value = before + Numbers.Plain(number);
    }

    private static void SetLength(SceneObject bar, float share)
    {
        // The last rifle's power goes beyond the bar.
        share = MathF.Min(share, 1);
        if (bar.LocalScale.X != share)
            bar.LocalScale = bar.LocalScale with { X = share };
    }
}

/// <summary>How far a value fills its bar, and how a bar moves.</summary>
public static class StatScale
{
    /// <summary>A fill ends this close to its target.</summary>
    public const float Near = 0.02f;

    public const float Pace = 1.98f;

    private const float FullBarPower = 300;
    private const float MinGunPower = 50;

    /// <param name="isAmongGuns">On the page of guns the bars leave out the power that every gun has.</param>
    public static float Share(int parameter, float value, bool isAmongGuns = false) => parameter switch
    {
        Main.POWER => (value - (isAmongGuns ? MinGunPower : 0)) / FullBarPower,
        Main.STABILTY => value / 100,
        Main.RELOAD_TIME => (5.75f - value) / 5,
        Main.FIRE_RATE => (3 - value) / 2.5f,
        _ => value / 8,
    };

    /// <summary>The number beside the bar. For times it is a score, so that more is always better.</summary>
    public static float Number(int parameter, float value) =>
        parameter is Main.RELOAD_TIME or Main.FIRE_RATE ? MathF.Round(Share(parameter, value) * 100) : value;

    /// <summary>The number shown for a level's gain.</summary>
    public static float Gain(int parameter, float gain) => parameter switch
    {
        Main.RELOAD_TIME => gain / 5 * -100,
        Main.FIRE_RATE => gain / 2.5f * -100,
        _ => gain,
    };

    public static float Step(float from, float to, float seconds, float pace = Pace) => from + (to - from) * seconds * pace;
}
