namespace Zephra;

/// Effects and music as loud as the player wants them.
public static class KzSoundHelper
{
    const string SfxKey = "Sound.enableSFX", BgmKey = "Sound.enableBGM";
    const string MasterVolumeKey = "Sound.volumeMaster", SfxVolumeKey = "Sound.volumeSFX", BgmVolumeKey = "Sound.volumeBGM";

    /// Effects that may still sound, each with its share of the effects' volume and the frame that it began in.
    static readonly List<(string ClipName, float Volume, long Frame, Voice Voice)> effects = [];

    /// What plays, or would if music were on.
    static string? piece;

    static KzSoundHelper() => Sound.Volume = VolumeMaster;

    // ---- What the player wants ----

    public static bool EnableSFX
    {
        get => PrefsHelper.GetBool(SfxKey, true);
        set
        {
            PrefsHelper.SetBool(SfxKey, value);
            if (!value) StopEffects();
        }
    }

    public static bool EnableBGM
    {
        get => PrefsHelper.GetBool(BgmKey, true);
        set
        {
            PrefsHelper.SetBool(BgmKey, value);
            PlayBGM(piece);
        }
    }

    public static float VolumeMaster
    {
        get => Preferences.GetFloat(MasterVolumeKey, 1);
        set
        {
            PrefsHelper.SetFloat(MasterVolumeKey, value);
            Sound.Volume = value;
        }
    }

    public static float VolumeSFX
    {
        get => Preferences.GetFloat(SfxVolumeKey, 1);
        set
        {
            PrefsHelper.SetFloat(SfxVolumeKey, value);
            foreach (var (_, volume, _, voice) in effects) voice.Volume = value * volume;
        }
    }

    public static float VolumeBGM
    {
        get => Preferences.GetFloat(BgmVolumeKey, 1);
        set
        {
            PrefsHelper.SetFloat(BgmVolumeKey, value);
            PlayBGM(piece);
        }
    }

    // ---- Effects ----

    /// Not twice in one frame: that would only be louder.
    public static void Play(string clipName, float volume = 1, bool loop = false, float pitch = 1)
    {
        if (!EnableSFX) return;
        if (!Sound.Has(clipName)) Debugger.Assert(false, $"Can't found audio clip - {clipName}");
        effects.RemoveAll(static effect => !effect.Voice.IsPlaying);
        foreach (var effect in effects)
            if (effect.ClipName == clipName && effect.Frame == Clock.Frame) return;
        effects.Add((clipName, volume, Clock.Frame, Sound.Play(clipName, VolumeSFX * volume, pitch, loop)));
    }

    /// Unless it still sounds.
    public static void PlayOnce(string clipName, float volume = 1, bool loop = false, float pitch = 1)
    {
        if (!IsPlaying(clipName)) Play(clipName, volume, loop, pitch);
    }

    public static bool IsPlaying(string clipName)
    {
        foreach (var effect in effects)
            if (effect.ClipName == clipName && effect.Voice is { IsPlaying: true, Volume: > 0 }) return true;
        return false;
    }

    public static void Stop(string clipName)
    {
        foreach (var effect in effects)
            if (effect.ClipName == clipName) effect.Voice.Stop();
    }

    public static void StopAll()
    {
        StopEffects();
        StopBGM();
    }

    static void StopEffects()
    {
        foreach (var effect in effects) effect.Voice.Stop();
    }

    // ---- Music ----

    /// One piece at a time, round and round; the next one follows when the last has faded, the same one goes on.
    public static void PlayBGM(string? clipName)
    {
        piece = clipName;
        var music = Sound.Music(EnableBGM ? clipName : null);
        music.Volume = VolumeBGM;
    }

    public static void StopBGM() => PlayBGM(null);
}
