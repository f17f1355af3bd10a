using Vostrel.Engine;

namespace Vostrel.Game;

/// <summary>Shows a toast for each unlocked achievement, one after another, in any scene.</summary>
internal sealed class AchievementNotices : Behaviour
{
    private const string State = "Achievement";

    private static AchievementNotices? instance;

    private readonly Queue<string> _names = new();
    private Text _message = null!;

    /// <summary>Seconds until the next toast. The first one waits, because missions fulfilled in the same match are shown in this place.</summary>
    private float _left = Toast.Seconds;

    public static void Show(string name)
    {
        instance = instance.Alive() ?? Build();
        instance._names.Enqueue(name);
    }

    protected override void Frame()
    {
        _left -= Time.Delta;
        if (_left > 0)
            return;
        if (!_names.TryDequeue(out var name))
        {
            Object.Destroy();
            return;
        }
        _message.Value = name;
        _left = Toast.Seconds;
        Object.Get<Animator>()!.Play(State);
    }

    private static AchievementNotices Build()
    {
        var canvas = Ui.Canvas("Achievements", Toast.Order);
        canvas.TakesPointer = false;
        canvas.Object.KeepAcrossScenes();
        return canvas.Object.Add<AchievementNotices>(notices =>
            notices._message = Toast.Add(canvas.Object, AchievementsPage.Trophy, "Achievement unlocked", State).Message);
    }
}
