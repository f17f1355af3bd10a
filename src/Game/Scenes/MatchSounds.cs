using Vostrel.Engine;
using Vostrel.Game.Content;

namespace Vostrel.Game;

/// <summary>The audio sources of a match, each on an object of its own, so that it can be moved.</summary>
internal static class MatchSounds
{
    /// <summary>Distance up to which a sound keeps its full volume. Gusts and animals play a step beside the ear, so they are only panned.</summary>
    private const float Near = 40;

    public static void Add(MultiplayerScript match, SceneObject root)
    {
        match.sound_ambience_desertnormal = Loop(Sounds.Desert.Ambience);
        match.sound_mountain_ambience = Loop(Sounds.Snow.Ambience);
        match.sound_dock_ambience = Loop(Sounds.Harbour.Ambience);
        match.sound_desertlow = Loop(Sounds.DesertWaiting);
        match.sound_deserthigh = Loop(Sounds.DesertFighting);
        match.sound_mountainlow = Loop(Sounds.MountainWaiting);
        match.sound_mountainhigh = Loop(Sounds.MountainFighting);
        match.sound_docklow = Loop(Sounds.DockWaiting);
        match.sound_dockhigh = Loop(Sounds.DockFighting);

        match.sound_ambience_desertwinds = Beside(Sounds.DesertGust);
        match.sound_ambience_mountains_winds_01 = Beside(Sounds.MountainGusts[0]);
        match.sound_ambience_mountains_winds_02 = Beside(Sounds.MountainGusts[1]);
        match.sound_ambience_mountains_winds_03 = Beside(Sounds.MountainGusts[2]);
        match.sound_dock_ambience_waves_01 = Beside(Sounds.Waves[0]);
        match.sound_dock_ambience_waves_02 = Beside(Sounds.Waves[1]);
        match.sound_dock_ambience_waves_03 = Beside(Sounds.Waves[2]);
        match.sound_dock_ambience_waves_04 = Beside(Sounds.Waves[3]);
        match.sound_mountains_birds_01 = Beside(Sounds.Birds[0]);
        match.sound_mountains_birds_02 = Beside(Sounds.Birds[1]);
        match.sound_mountains_birds_03 = Beside(Sounds.Birds[2]);
        match.sound_mountains_wolves = Beside(Sounds.Wolves);
        match.sound_dogbark1 = Beside(Sounds.Dogs[0]);
        match.sound_dogbark2 = Beside(Sounds.Dogs[1]);
        // Goat bells and a shutter among the dogs: barking alone would soon grow stale.
        match.sound_dogbark3 = Beside(Sounds.GoatBells);
        match.sound_dogbark4 = Beside(Sounds.Shutter);
        match.sound_dock_construction_sound = Beside(Sounds.Construction);
        match.sound_dock_ship_bell = Beside(Sounds.ShipBell);
        match.sound_dock_ship_horn = Beside(Sounds.ShipHorn);
        match.sound_dock_signal_buzzer = Beside(Sounds.SignalBuzzer);
        match.sound_dock_vehicle = Beside(Sounds.Lorry);

        match.checkwindSound = Beside(Sounds.WindShift);
        match.sound_binocular = Hand(Sounds.Binoculars);
        match.sound_scope = Hand(Sounds.Scope);
        match.sound_scorezoom = Hand(Sounds.RifleUp);
        match.sound_reload_start = Hand(Sounds.MagazineOut);
        match.BoltOpen = Hand(Sounds.BoltOpen);
        match.MagazineIn = Hand(Sounds.MagazineIn);
        match.sound_reload_end = Hand(Sounds.BoltHome);
        match.sound_bodyhit = Hand(Sounds.BodyHit);
        match.NearMiss = Hand(Sounds.NearMiss);
        match.Impact = Beside(Sounds.ImpactEarth);
        match.sound_playerhitimpact = Hand(Sounds.PlayerHit);
        match.sound_gamewin = Hand(Sounds.Victory);
        match.sound_gamelose = Hand(Sounds.Defeat);
        match.narrator = new SceneObject("Narrator", root).Add<AudioSource>();
        match.opponentgunshot = Beside(Sounds.Desert.IncomingShot);
        match.gunshot = Hand(Sounds.Desert.RifleShots[0]);
        match.sound_gun1_bullet = Hand(Sounds.Desert.RifleShots[0]);
        match.sound_gun2_bullet = Hand(Sounds.Desert.RifleShots[1]);
        match.sound_gun3_bullet = Hand(Sounds.Desert.RifleShots[2]);
        match.sound_gun4_bullet = Hand(Sounds.Desert.RifleShots[3]);
        match.sound_gun5_bullet = Hand(Sounds.Desert.RifleShots[4]);

        AudioSource Hand(AudioClip clip) => new SceneObject(clip.Name, root).Add<AudioSource>(source => source.Clip = clip);

        AudioSource Loop(AudioClip clip)
        {
            var source = Hand(clip);
            source.Loop = true;
            return source;
        }

        AudioSource Beside(AudioClip clip)
        {
            var source = Hand(clip);
            (source.Spatial, source.MinDistance) = (1, Near);
            return source;
        }
    }

    /// <summary>Chooses shots, ambience and impacts to suit the level, and preloads the sounds of the match.</summary>
    public static void Suit(MultiplayerScript match, int level)
    {
        var place = Levels.Of(level);
        AudioSource[] guns =
            [match.sound_gun1_bullet, match.sound_gun2_bullet, match.sound_gun3_bullet, match.sound_gun4_bullet, match.sound_gun5_bullet];
        for (var gun = 0; gun < guns.Length; gun++)
            guns[gun].Clip = place.Sound.RifleShots[gun];
        match.opponentgunshot.Clip = place.Sound.IncomingShot;
        match.sound_ambience_desertnormal.Clip = match.sound_mountain_ambience.Clip = place.Sound.Ambience;
        match.Impact.Clip = place.Impact;

        if (!match.World.UsesBackgroundWork)
            return;
        Sounds.OpeningMusic.Forget();
        Sounds.MenuMusic.Forget();
        AudioClip[] soon =
        [
            guns[Main.currentEquippedGunId].Clip!, match.opponentgunshot.Clip, Sounds.Binoculars, Sounds.Scope, Sounds.RifleUp,
            Sounds.BodyHit, Sounds.NearMiss, match.Impact.Clip, Sounds.BoltOpen, Sounds.MagazineOut, Sounds.MagazineIn, Sounds.BoltHome,
            .. match.LevelSounds is { } set ? [set.Low.Clip!, set.High.Clip!, .. ClipsOf(set.Gusts), .. ClipsOf(set.Events)] : Array.Empty<AudioClip>(),
            Sounds.PlayerHit, Sounds.Victory, Sounds.Defeat, Sounds.RankUp, Sounds.WindShift, Sounds.Heartbeat, Sounds.Notice,
            .. place.Neighbours == Neighbours.Village ? Sounds.Dogs : [],
            .. Main.MissionBasedGamePlay ? [Sounds.Tick] : Array.Empty<AudioClip>(),
        ];
        var voice = Main.useHindiAudios ? "Hindi" : Localization.CurrentLanguage;
        Task.Run(() =>
        {
            _ = Sounds.Narrator(voice);
            Array.ForEach(soon, clip => _ = clip.Samples);
        });

        static IEnumerable<AudioClip> ClipsOf(AudioSource[] sources) => sources.Select(source => source.Clip!);
    }
}
