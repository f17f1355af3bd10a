using System.Numerics;
using System.Globalization;
using Vostrel.Engine;
namespace Vostrel.Game;
internal static class ZzView
{
    public static void Build(Scene scene)
    {
        var p = Environment.GetEnvironmentVariable("VIEW")!.Split(',').Select(x => float.Parse(x, CultureInfo.InvariantCulture)).ToArray();
        var stage = LobbyStage.Build(scene);
        var cam = stage.Find("Camera")!;
        cam.LocalPosition = new Vector3(p[0], p[1], p[2]);
        cam.LocalEuler = new Vector3(p[3], p[4], p[5]);
        scene.World.Atmosphere.FogStart = 2.2f; scene.World.Atmosphere.FogEnd = 2.2f + p[6] + p[6]*p[6]/200/200*700;
        stage.Find("Soldier")!.Get<Animator>()!.DefaultState = p[7] > 0 ? "standidle" : "crouchidle";
        stage.Find("Soldier")!.FindBelow(Vostrel.Game.Content.Rifles.Designs[(int)p[8]].Name)!.SetActive(true);
        for (var d = -10; d < 40; d += 1) { var q = stage.ToWorld(new Vector3(0.47f, 0, 3 + d)); Log.Write($"H {d} {Vostrel.Game.Content.Maps.GroundHeight(0, q.X, q.Z):0.00} {q}"); }
    }
}
