using System.Numerics;
using Vostrel.Engine;

namespace Vostrel.Game;

// The marks in the scope through which the shot goes, and the lines that better scopes draw through them.
public sealed partial class InGameMenu
{
    /// <summary>The mark for every wind and distance without a mark of its own.</summary>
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

    public SceneObject windTutorialHorizontalLine = null!;
    public SceneObject windTutorialVerticalLine = null!;
    public SceneObject windTutorialCrossHair = null!;
    public SceneObject windTutorialCrossHairWhite = null!;

    /// <summary>Copy of the scope's crosshair on the HUD, where it stays sharp.</summary>
    public SceneObject newWindTutorial_CrossHair = null!;

    /// <summary>Moves the marks to this round's wind and distance, and stores their world positions for the shot.</summary>
    public void CalculateScopeWindOffset()
    {
        var match = multiplayerScriptRef;
        ReadOnlySpan<SceneObject> windMarks =
            [_quadPt5, _quadPt10, _quadPt15, _quadPt20, _quadPt_5, _quadPt_10, _quadPt_15, _quadPt_20, _quadPt0];
        foreach (var mark in windMarks)
            mark.LocalPosition = mark.LocalPosition with { X = shootXValWind };
        match.windOffsetScopePos = (match.windOffset switch
        {
            5 => _quadPt5,
            10 => _quadPt10,
            15 => _quadPt15,
            20 => _quadPt20,
            -5 => _quadPt_5,
            -10 => _quadPt_10,
            -15 => _quadPt_15,
            -20 => _quadPt_20,
            _ => _quadPt0,
        }).Position;

        ReadOnlySpan<SceneObject> distanceMarks = [_quadPt200, _quadPt250, _quadPt0];
        foreach (var mark in distanceMarks)
            mark.LocalPosition = mark.LocalPosition with { Y = shootYVal };
        match.distanceOffsetScopePos = (match.distanceOffset switch
        {
            200 => _quadPt200,
            250 => _quadPt250,
            // This mark never moves, so it isn't used before the player has wind and distance: until then, shots go through the middle.
            300 when shootYVal != 0 => _quadPt300,
            _ => _quadPt0,
        }).Position;
    }

    /// <summary>Shows where the bullet will land: lines in the best scopes of the WM, a crosshair in all scopes of the T7.</summary>
    public void DrawGunScopeLines()
    {
        var gun = Main.currentEquippedGunId;
        if (gun == Main.GUN_WM && OwnsScope(gun, 6, 8))
        {
            PlaceAimLines();
            Show(windTutorialHorizontalLine, windTutorialVerticalLine);
        }
        if (gun != Main.GUN_T7)
            return;

        PlaceAimLines();
        Hide(windTutorialHorizontalLine, windTutorialVerticalLine);
        var scope = ScopeCorrection.ScopeOf(gun);
        if (!ScopeCorrection.OfDistance(gun, scope))
        {
            Show(windTutorialCrossHair);
            return;
        }
        Hide(windTutorialCrossHair);
        ShowWhiteCross(ScopeCorrection.OfWind(gun, scope) ? 0 : shootXValWind);
    }

    private void PlaceAimLines()
    {
        var (horizontal, vertical, cross) = (windTutorialHorizontalLine, windTutorialVerticalLine, windTutorialCrossHair);
        horizontal.LocalPosition = horizontal.LocalPosition with { Y = shootYVal };
        vertical.LocalPosition = new Vector3(shootXValWind, vertical.LocalPosition.Y, horizontal.LocalPosition.Z);
        cross.LocalPosition = cross.LocalPosition with { X = shootXValWind, Y = shootYVal };
    }

    private void ShowWhiteCross(float x)
    {
        windTutorialCrossHairWhite.LocalPosition = windTutorialCrossHairWhite.LocalPosition with { X = x, Y = 0 };
        Show(windTutorialCrossHairWhite);
    }

    private void HideAimMarks() =>
        Hide(windTutorialHorizontalLine, windTutorialVerticalLine, windTutorialCrossHair, windTutorialCrossHairWhite);

    private void FollowCross()
    {
        newWindTutorial_CrossHair.SetActive(windTutorialCrossHair.IsActive);
        if (windTutorialCrossHair.IsActive)
            newWindTutorial_CrossHair.Position = Eye.ToScreen(windTutorialCrossHair.Position) with { Z = 0 };
    }
}
