using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Goes straight to a duel against the computer, creating the game manager if there is none yet.</summary>
public static class DuelScene
{
    public static void Build(Scene scene)
    {
        if (Main.instance.Alive() == null)
        {
            var manager = new SceneObject("GameManager") { Tag = "MainScript" };
            manager.Add<Main>(main => main.qualitySettingObj = manager.Add<COrvikDeviceQuality>());
        }
        new SceneObject("Start").Add<DuelStarter>();
    }

    private sealed class DuelStarter : Behaviour
    {
        protected override void Frame()
        {
            if (!Main.instance.hasCalledStart)
                Main.instance.StartMain();
            // Without a network the duel counts for no league.
            if (World.Web.Transport != null)
                OnlineObjects.BuildWithoutStart();
            DuelStart.AgainstComputer();
            IsEnabled = false;
        }
    }
}
