using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

// Typewriter effect for texts; the menus use it as well.
public sealed partial class InGameMenu
{
    /// <summary>Seconds for each letter.</summary>
    private const float TypingSpeed = 0.02f;

    /// <summary>Makes the sound of typing for a scene in which texts are typed. It ends when the parent is hidden.</summary>
    internal static AudioSource AddTypingSound(SceneObject parent) =>
        new SceneObject("Text_Sound", parent) { Tag = "Text_Sound" }.Add<AudioSource>(source => (source.Clip, source.Loop) = (Sounds.Typing, true));

    /// <summary>Types a text into a label, and breaks off what was being typed there.</summary>
    /// <param name="delay">Seconds for each letter.</param>
    public static void setText_Animated(Text textObj, string newText, float delay)
    {
        var world = World.Current;
        var sound = world.FindTagged("Text_Sound")?.Get<AudioSource>();
        if (SoundSwitch.Effects.IsOn)
            sound?.Play();

        var label = textObj.Object;
        world.Tweens.Cancel(label);
        for (var i = 0; i <= newText.Length; i++)
        {
            var length = i;
            // Half a surrogate pair is no character.
            if (length > 0 && char.IsHighSurrogate(newText[length - 1]))
                continue;
            world.Tweens.Call(length * delay + 0.01f, () => textObj.Value = newText[..length], label);
        }
        world.Tweens.Call(newText.Length * delay, () => sound?.Stop(), label);
    }
}
