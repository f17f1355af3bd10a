using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The scope's readout of distance and wind, which is typed out once in a round.
public sealed partial class InGameMenu
{
    /// <summary>Delay in seconds before each step but the first.</summary>
    private const float StepLead = 0.05f;

    public SceneObject windDistanceAnimObj = null!;
    public Text distanceText = null!;
    public Text windText = null!;

    /// <summary>Backgrounds of the texts, shown unless these are empty.</summary>
    internal Image distancePlate = null!, windPlate = null!;

    /// <summary>Points the way the wind blows; the stronger the wind, the longer.</summary>
    internal Image windArrow = null!;

    public float totalDistWindTAnimTimer;

    /// <summary>When the current step began.</summary>
    public float totalDistWindTAnimTimer1;

    // The steps, one at a time.
    public bool dotAnimOn = true;
    public bool distTextAnimOn;
    public bool windDotAnimOn;
    public bool windAnimOn;
    public bool blinkAllTextOn;

    /// <summary>This round's wind and distance have been typed out.</summary>
    public bool aquiringTargetDone;

    private string DistanceReading => multiplayerScriptRef.distanceOffsetString[..3] + " " + ScriptLocalization.MetersFirstLetter;

    private string WindReading
    {
        get
        {
            var wind = multiplayerScriptRef.windOffset;
            if (wind == 0)
                return ScriptLocalization.WindText + "... 0";
            return ScriptLocalization.WindText
                + (wind > 0 ? "...+" : "...-") + (MathF.Abs(wind) < 10 ? "0" : "") + multiplayerScriptRef.windOffsetString;
        }
    }

    public void WindDistanceAnim()
    {
        totalDistWindTAnimTimer += Time.Delta;
        var into = totalDistWindTAnimTimer - totalDistWindTAnimTimer1 - StepLead;
        if (dotAnimOn)
            BlinkDistanceDot(totalDistWindTAnimTimer);
        else if (distTextAnimOn)
            WriteDistance(into);
        else if (windDotAnimOn)
            BlinkWindDot(into);
        else if (windAnimOn)
            WriteWind(into);
        else if (blinkAllTextOn)
            BlinkReading(into);
    }

    public void ResetWindDistanceAnimVariables()
    {
        aquiringTargetDone = false;
        totalDistWindTAnimTimer = totalDistWindTAnimTimer1 = 0;
        dotAnimOn = true;
        distTextAnimOn = windDotAnimOn = windAnimOn = blinkAllTextOn = false;
        distanceText.Value = windText.Value = " ";
    }

    private void ShowPlates()
    {
        distancePlate.IsEnabled = !string.IsNullOrWhiteSpace(distanceText.Value);
        windPlate.IsEnabled = !string.IsNullOrWhiteSpace(windText.Value);
        var wind = multiplayerScriptRef.windOffset;
        windArrow.IsEnabled = windPlate.IsEnabled && wind != 0 && windText.Value == WindReading;
        windArrow.Object.LocalScale = new Vector3(MathF.CopySign(0.7f + 0.015f * MathF.Abs(wind), wind), 1, 1);
    }

    private void BlinkDistanceDot(float time)
    {
        windText.Value = " ";
        if (time > 1)
        {
            distanceText.Value = ".";
            GoOn(ref dotAnimOn, ref distTextAnimOn);
        }
        else if (time < 0.9f)
        {
            var tenth = (int)(time * 10);
            distanceText.Value = tenth < 2 || tenth % 2 == 1 ? "." : "";
        }
    }

    private void WriteDistance(float into)
    {
        if (into > 0.15f)
        {
            distanceText.Value = DistanceReading;
            GoOn(ref distTextAnimOn, ref windDotAnimOn);
        }
        else
        {
            distanceText.Value = into < 0 ? "2" : into < 0.05f ? multiplayerScriptRef.distanceOffsetString[..2] : DistanceReading;
        }
    }

    private void BlinkWindDot(float into)
    {
        if (into > 0.25f)
        {
            windText.Value = "";
            GoOn(ref windDotAnimOn, ref windAnimOn);
        }
        else if (into < 0.2f)
        {
            windText.Value = into < 0 || (int)(into * 20) % 2 == 1 ? "." : "";
        }
    }

    private void WriteWind(float into)
    {
        if (into > 0.45f)
        {
            windText.Value = WindReading;
            GoOn(ref windAnimOn, ref blinkAllTextOn);
            return;
        }
        var wind = multiplayerScriptRef.windOffset;
        var sign = wind > 0 ? "...+" : wind < 0 ? "...-" : "... ";
        windText.Value = ScriptLocalization.WindText + into switch
        {
            < 0.15f => "",
            < 0.2f => ".",
            < 0.25f => "..",
            < 0.3f => "...",
            // Its first digit alone would read as another wind.
            _ => sign,
        };
    }

    private void BlinkReading(float into)
    {
        // Blinks four times, then stays on.
        var isShown = into is < 0 or >= 0.8f || (int)(into * 10) % 2 == 1;
        distanceText.Value = isShown ? DistanceReading : " ";
        windText.Value = isShown ? WindReading : " ";
        if (into <= 1.9f)
            return;
        aquiringTargetDone = dotAnimOn = true;
        blinkAllTextOn = false;
        totalDistWindTAnimTimer = totalDistWindTAnimTimer1 = 0;
    }

    private void GoOn(ref bool from, ref bool to)
    {
        (from, to) = (false, true);
        totalDistWindTAnimTimer1 = totalDistWindTAnimTimer;
    }
}
