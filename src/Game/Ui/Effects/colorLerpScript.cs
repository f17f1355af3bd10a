using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Fades a text, an image or both from colour to colour, round and round.</summary>
public sealed class colorLerpScript : Behaviour
{
    public bool isText;
    public bool isImage;
    public Text? textToChange;
    public Image? imageToChange;
    public Color[] colorOffsets = [];

    /// <summary>Fades per second.</summary>
    public float lerpTime;
    public bool autoStart;
    public bool StopChangeColor;

    private int i;
    private int length;
    private bool startChangeColor;
    private Color startColor;
    private float timer;

    /// <summary>Stops the fade at the colour that it has reached.</summary>
    public void StopLerp()
    {
        startChangeColor = false;
        StopChangeColor = true;
    }

    /// <summary>Resumes with the next colour. The timer goes on from where the last fade was stopped.</summary>
    public void InitChangeColor()
    {
        StopChangeColor = false;
        Next();
    }

    protected override void FirstFrame()
    {
        length = colorOffsets.Length;
        if (autoStart)
            Next();
    }

    protected override void Frame()
    {
        if (StopChangeColor || !startChangeColor || length == 0)
            return;

        timer += Time.Delta * lerpTime;
        var color = Color.Lerp(startColor, colorOffsets[i], Math.Clamp(timer, 0, 1));
        if (isText)
            textToChange!.Color = color;
        if (isImage)
            imageToChange!.Color = color;
        if (timer < 1)
            return;
        timer = 0;
        Next();
    }

    private void Next()
    {
        i = i >= length - 1 ? 0 : i + 1;
        startColor = isText ? textToChange!.Color : isImage ? imageToChange!.Color : startColor;
        startChangeColor = true;
    }
}
