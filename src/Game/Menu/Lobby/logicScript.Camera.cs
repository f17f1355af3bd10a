using System.Numerics;
using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// The lobby's camera glides to its target, and the fog closes in behind what it looks at.
public sealed partial class logicScript
{
    private const float PlainSpeed = 4.5f;
    private const float CarefulSpeed = 2.5f;
    private const float TurnSpeed = 2;

    /// <summary>Factor on every step of a glide, unless another is given.</summary>
    private const float Firm = 0.99f;

    /// <summary>A slightly smaller factor, for softer turns to the side.</summary>
    private const float Soft = 0.9f;

    private const float ClearFogEnd = 200;

    /// <summary>The fog opens with the camera's way back: any slower, the main menu would stand before an empty sky for seconds.</summary>
    private const float FogSpeed = 3;

    /// <summary>Factor that pushes the fog's end out as it clears, so that the whole landscape shows.</summary>
    private const float Wideness = 3.5f;

    /// <summary>Where the fog begins: behind the soldier, and behind his feet when he lies down.</summary>
    private const float NearestFog = 2.2f, FogBehindFeet = 4.2f;

    public SceneObject eye = null!;

    private Vector3 currCamPos;
    private Vector3 camRotUpg = LobbyViews.Ahead;
    private float _posSpeed = PlainSpeed;
    private float fogEndValue = ClearFogEnd;
    private float _fogEnd = ClearFogEnd;

    /// <summary>What the mode's page leaves free for the soldier.</summary>
    internal UiRect? modeView;

    private bool IsModeOpen => menuState == MENU_STATE_UPGRADES && !(mainPageOn || armoryPageOn || upgradesPageOn || gearPageOn);

    /// <summary>What the panels of the lobby's own pages leave free.</summary>
    private UiRect LobbyView => field ??= lobbyPages.Find(Stage.ViewPath)!.Rect!;

    /// <summary>Where the barrel on show ends, with whatever is screwed onto it.</summary>
    private Vector3 Muzzle => FrontOf(1, MENU_BARREL, GunDesign.Bore);

    /// <summary>The front end of the scope on show.</summary>
    private Vector3 ScopeFront => FrontOf(0, MENU_SCOPE, GunDesign.ScopeAxis);

    /// <summary>Nobody holds the rifle: it is shown from end to end, or his arm would hide what is for sale.</summary>
    private bool IsRifleAlone => armoryPageOn || upgradesPageOn && indexOfHit == MENU_CLIP;

    /// <summary>How far the camera moves so that a longer rifle, barrel or scope is still in view.</summary>
    private Vector3 RoomForRifle =>
        armoryPageOn ? LobbyViews.BeforeRifle(turning.AtRest(Muzzle))
        : upgradesPageOn && indexOfHit == MENU_BARREL ? LobbyViews.BeforeBarrel(stage.ToLocal(Muzzle))
        : upgradesPageOn && indexOfHit == MENU_SCOPE ? LobbyViews.BeforeScope(stage.ToLocal(ScopeFront))
        : upgradesPageOn && indexOfHit == MENU_CLIP ? RoomForMagazine
        : Vector3.Zero;

    private Vector3 RoomForMagazine
    {
        get
        {
            var magazine = _partModels[gunSelectionIndex][2][IndexOf(MENU_CLIP)]!;
            var bounds = magazine.Get<MeshRenderer>()!.Mesh!.Bounds;
            return LobbyViews.BeforeMagazine(stage.ToLocal(magazine.ToWorld((bounds.Min + bounds.Max) / 2)), bounds.Max.Y - bounds.Min.Y);
        }
    }

    /// <summary>How the open page frames what it shows.</summary>
    private (float LensShift, float Field) Framing =>
        gearPageOn ? LobbyViews.FrameGear(indexOfHit, upgrade_stanceIndex)
        : upgradesPageOn ? LobbyViews.FramePart(indexOfHit, World.Screen.Aspect)
        : armoryPageOn ? FrameRifle()
        : mainPageOn ? LobbyViews.FrameMain(World.Screen.Aspect)
        : IsModeOpen && modeView.Alive() is { } view ? LobbyViews.FrameStanding(view.WorldBounds / World.Screen.Width, eye.ToLocal(Muzzle), World.Screen.Aspect)
        : (0, LobbyViews.Field);

    private static float Glide(float value, float target, float speed, float delta, float firmness = Firm) =>
        value + Math.Min(speed * delta, 1) * (target - value) * firmness;

    /// <param name="part">Its place in <see cref="_partModels"/>.</param>
    private Vector3 FrontOf(int part, int slot, float height)
    {
        var model = _partModels[gunSelectionIndex][part][IndexOf(slot)]!;
        return model.ToWorld(new(0, height, model.Get<MeshRenderer>()!.Mesh!.Bounds.Max.Z));
    }

    private void MoveCamera()
    {
        var place = newCamPos + RoomForRifle;
        currCamPos = new(
            Glide(currCamPos.X, place.X, _posSpeed, Time.Delta),
            Glide(currCamPos.Y, place.Y, _posSpeed, Time.Delta),
            Glide(currCamPos.Z, place.Z, _posSpeed, Time.Delta));
        eye.LocalPosition = currCamPos;
        armourObj.Object.Parent!.SetActive(!IsRifleAlone);
        // Level again by the time the soldier takes hold of it.
        turning.TurnTo(armoryPageOn && !aPmP.IsUnderWay ? LobbyViews.ShownRifle : default);
        // Hides the ammunition where it would stand in front of what the camera looks at.
        bulletObj.Object.Parent!.SetActive(menuState != MENU_STATE_VS && !gearPageOn && !armoryPageOn && !IsModeOpen);

        var (lensShift, field) = Framing;
        if (!armoryPageOn)
            field = FitField(field);
        if (upgradesPageOn && indexOfHit == MENU_BARREL)
            field = MathF.Max(field, FieldToMuzzle(lensShift));
        var camera = eye.Get<Camera>()!;
        camera.LensShift = Glide(camera.LensShift, lensShift, _posSpeed, Time.Delta);
        camera.FieldOfView = Glide(camera.FieldOfView, field, _posSpeed, Time.Delta);
    }

    /// <summary>Frames the armoury's rifle as it is once the camera has arrived.</summary>
    private (float LensShift, float Field) FrameRifle()
    {
        var camera = newCamPos + RoomForRifle;
        var butt = turning.AtRest(GunModels[gunSelectionIndex].ToWorld(new(0, 0, GunDesign.Butt)));
        var view = LobbyView.WorldBounds / World.Screen.Width;
        return LobbyViews.FrameRifle(butt - camera, turning.AtRest(Muzzle) - camera, view.X, view.Z, World.Screen.Aspect);
    }

    /// <summary>A narrow window sees as much from side to side as a wide one.</summary>
    private float FitField(float field)
    {
        var aspect = World.Screen.Aspect;
        return aspect >= LobbyViews.Wide ? field : LobbyViews.Widen(field, LobbyViews.Wide / aspect);
    }

    /// <returns>The vertical field of view in which the barrel ends before the panel begins.</returns>
    private float FieldToMuzzle(float lensShift) =>
        LobbyViews.FieldTo(eye.ToLocal(Muzzle), LobbyView.WorldBounds.Z / World.Screen.Width, lensShift, World.Screen.Aspect);

    private void TurnCamera(Vector3 target, float speed = TurnSpeed, float yawFirmness = Firm)
    {
        camRotUpg = new(
            Glide(camRotUpg.X, target.X, speed, Time.Delta),
            Glide(camRotUpg.Y, target.Y, speed, Time.Delta, yawFirmness),
            Glide(camRotUpg.Z, target.Z, speed, Time.Delta));
        eye.LocalEuler = camRotUpg;
    }

    private void PlaceCamera(Vector3 place)
    {
        currCamPos = place;
        eye.LocalPosition = place;
    }

    private void MoveFog()
    {
        _fogEnd = Glide(_fogEnd, fogEndValue, FogSpeed, Time.Delta);
        ShowFog();
    }

    private void ShowFog()
    {
        var atmosphere = World.Atmosphere;
        // Lying down, he reaches further from the camera than standing.
        atmosphere.FogStart = gearPageOn && indexOfHit == MENU_STANCE && upgrade_stanceIndex == Main.STANCE_PRONE ? FogBehindFeet : NearestFog;
        // Grows faster than _fogEnd: the further the fog clears, the more of the land it has to uncover.
        atmosphere.FogEnd = atmosphere.FogStart + _fogEnd * (1 + Wideness * _fogEnd / ClearFogEnd);
    }

    /// <summary>Places a click's sound at a random spot near the camera.</summary>
    private void PlaceAtCamera(AudioSource sound)
    {
        var random = World.Random;
        sound.Object.Position = eye.Position + new Vector3(random.Range(-3, 3), random.Range(-3, 3), 0);
    }
}
