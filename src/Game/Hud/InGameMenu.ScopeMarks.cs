using Vostrel.Engine;

namespace Vostrel.Game;

// The marks in the scope through which the shot goes, and the reading of wind and distance.
public sealed partial class InGameMenu
{
    public SceneObject _quadPt0 = null!;

    // Wind, to either side.
    public SceneObject _quadPt5 = null!;
    public SceneObject _quadPt10 = null!;
    public SceneObject _quadPt15 = null!;
    public SceneObject _quadPt20 = null!;
    public SceneObject _quadPt_5 = null!;
    public SceneObject _quadPt_10 = null!;
    public SceneObject _quadPt_15 = null!;
    public SceneObject _quadPt_20 = null!;

    // Distance.
    public SceneObject _quadPt200 = null!;
    public SceneObject _quadPt250 = null!;
    public SceneObject _quadPt300 = null!;

    public SceneObject windDistanceAnimObj = null!;
    public Text distanceText = null!;
    public Text windText = null!;

    public SceneObject windTutorialHorizontalLine = null!;
    public SceneObject windTutorialVerticalLine = null!;
    public SceneObject windTutorialCrossHair = null!;
    public SceneObject windTutorialCrossHairWhite = null!;

    /// <summary>Lies over the cross of the scope, on the window.</summary>
    public SceneObject newWindTutorial_CrossHair = null!;

    public float totalDistWindTAnimTimer;
    public float totalDistWindTAnimTimer1;

    // The reading's steps, one at a time.
    public bool dotAnimOn = true;
    public bool distTextAnimOn;
    public bool windDotAnimOn;
    public bool windAnimOn;
    public bool blinkAllTextOn;

    /// <summary>This round's wind and distance have been read.</summary>
    public bool aquiringTargetDone;

    public void CalculateScopeWindOffset()
    {
    }

    public void WindDistanceAnim()
    {
    }

    public void DrawGunScopeLines()
    {
    }

    public void ResetWindDistanceAnimVariables()
    {
    }
}
