namespace Zephra;

/// <summary>Plays effects and music with the player's volumes, and makes devices vibrate.</summary>
public static class KzSoundHelper
{
    const float FadeSeconds = 0.5f;

    static readonly Kept<bool> hasSFX = new("Sound.enableSFX", true) { StaysHere = true },
        hasBGM = new("Sound.enableBGM", true) { StaysHere = true }, hasHaptic = new("Sound.enableHaptic", true) { StaysHere = true };

    static readonly Kept<float> volumeMaster = new("Sound.volumeMaster", 1) { StaysHere = true },
        volumeSFX = new("Sound.volumeSFX", 1) { StaysHere = true }, volumeBGM = new("Sound.volumeBGM", 1) { StaysHere = true };

    /// <summary>The effects that may still be playing, each with its volume before the player's setting.</summary>
    static readonly List<(string ClipName, float Volume, Voice Voice)> effects = [];

    /// <summary>The music on each channel. If music is switched off, the music that would be playing.</summary>
    static readonly Dictionary<int, (string ClipName, bool Loop, Voice Voice)> pieces = [];

    static KzSoundHelper() => Sound.Volume = VolumeMaster;

    // ---- The player's settings ----

    /// <summary>
    /// Switches effects and music together, as the game's settings do. When they're switched on, music that repeats begins again.
    /// </summary>
    public static bool IsOn
    {
        get => EnableBGM;
        set
        {
            EnableSFX = EnableBGM = value;
            if (!value) return;
            foreach (var (channel, piece) in pieces.ToArray())
                if (piece.Loop) SwitchBGM(channel, FadeSeconds);
        }
    }

    /// <summary>Whether effects are played. Effects that are playing already aren't cut off.</summary>
    public static bool EnableSFX { get => hasSFX.Value; set => hasSFX.Value = value; }

    public static bool EnableBGM
    {
        get => hasBGM.Value;
        set
        {
            hasBGM.Value = value;
            if (value) return;
            foreach (int channel in pieces.Keys.ToArray()) SwitchBGM(channel, FadeSeconds);
        }
    }

    public static bool EnableHaptic { get => hasHaptic.Value; set => hasHaptic.Value = value; }

    public static float VolumeMaster
    {
        get => volumeMaster.Value;
        set
        {
            volumeMaster.Value = value;
            Sound.Volume = value;
        }
    }

    public static float VolumeSFX
    {
        get => volumeSFX.Value;
        set
        {
            volumeSFX.Value = value;
            foreach (var (_, volume, voice) in effects) voice.Volume = value * volume;
        }
    }

    public static float VolumeBGM
    {
        get => volumeBGM.Value;
        set
        {
            volumeBGM.Value = value;
            foreach (var piece in pieces.Values) piece.Voice.Volume = value;
        }
    }

    // ---- Effects ----

    /// <summary>For sound designers: logs effects that aren't played because too many of the same kind are playing.</summary>
    public static bool WarnOnSkip { get; set; }

    public static void Play(string clipName, float volume = 1, bool loop = false, float pitch = 1)
    {
        if (!EnableSFX || !Exists(clipName)) return;
        effects.RemoveAll(effect => !effect.Voice.IsPlaying);
        var voice = Sound.Play(clipName, VolumeSFX * volume, pitch, loop);
        if (WarnOnSkip && !voice.IsPlaying)
            Debugger.Warning($"KzSoundHelper : ChannelCount({Sound.LimitOf(clipName)}) for clip[{clipName}] exceeded. skipping..");
        effects.Add((clipName, volume, voice));
    }

    static bool Exists(string clipName)
    {
        if (Sound.Has(clipName)) return true;
        Debugger.Assert(false, $"Can't found audio clip - {clipName}");
        return false;
    }

    /// <summary>Plays an effect unless it's playing already.</summary>
    public static void PlayOnce(string clipName, float volume = 1, bool loop = false, float pitch = 1)
    {
        if (!IsPlaying(clipName)) Play(clipName, volume, loop, pitch);
    }

    /// <summary>Whether an effect or a piece of music is playing, and isn't silent.</summary>
    public static bool IsPlaying(string clipName)
    {
        foreach (var effect in effects)
            if (effect.ClipName == clipName && effect.Voice is { IsPlaying: true, Volume: > 0 }) return true;
        foreach (var piece in pieces.Values)
            if (piece.ClipName == clipName && piece.Voice is { IsPlaying: true, Volume: > 0 }) return true;
        return false;
    }

    public static void Stop(string clipName)
    {
        if (!Exists(clipName)) return;
        foreach (var effect in effects)
            if (effect.ClipName == clipName) effect.Voice.Stop();
        foreach (var (channel, piece) in pieces.ToArray())
            if (piece.ClipName == clipName) StopBGM(channel, useFade: false);
    }

    public static void StopAll()
    {
        foreach (var effect in effects) effect.Voice.Stop();
        StopBGMAll();
    }

    /// <summary>Sets how many instances of an effect can play at the same time. 0 means no limit.</summary>
    public static void SetMaxChannelForClip(string clipName, int maxChn)
    {
        if (Exists(clipName)) Sound.Limit(clipName, maxChn);
    }

    /// <summary>Changes the pitch of an effect or music that is playing. 2 is an octave higher.</summary>
    public static void SetPitch(string clipName, float amount, bool useFade = true)
    {
        string id = $"SetPitch_{clipName}";
        Tween.Complete(id, withCallbacks: false);
        foreach (var effect in effects)
            if (effect.ClipName == clipName) ChangePitch(effect.Voice);
        foreach (var piece in pieces.Values)
            if (piece.ClipName == clipName) ChangePitch(piece.Voice);

        void ChangePitch(Voice voice) =>
            Tween.Number(voice.Pitch, amount, useFade ? FadeSeconds : 0, pitch => voice.Pitch = pitch).InRealTime().Id(id);
    }

    /// <summary>Makes gamepads and mice vibrate. Returns false if none can, or if the player has switched vibration off.</summary>
    public static bool Vibrate(int milliseconds, Vibration.IOSVibrationType type = Vibration.IOSVibrationType.HEAVY) =>
        EnableHaptic && Vibration.Vibrate(milliseconds, type);

    // ---- Music: each channel plays one piece, and all channels are heard together ----

    /// <summary>Plays music when the last piece on its channel has faded out. If it's the same piece, it isn't interrupted.</summary>
    public static void PlayBGM(string clipName, int channel = 0, bool loop = true, bool useFade = true)
    {
        if (!Exists(clipName))
        {
            Debugger.Error($"KzSound.PlayBGM fail : clip not found {clipName}");
            return;
        }
        pieces[channel] = (clipName, loop, default);
        SwitchBGM(channel, useFade ? FadeSeconds : 0);
    }

    public static bool IsPlayingBGM(int channel = 0) => pieces.TryGetValue(channel, out var piece) && piece.Voice.IsPlaying;

    public static void StopBGM(int channel = 0, bool useFade = true, float fadeTime = FadeSeconds)
    {
        pieces.Remove(channel);
        Sound.Music(null, channel, fadeOut: useFade ? fadeTime : 0);
    }

    public static void StopBGMAll(bool useFade = true)
    {
        foreach (int channel in pieces.Keys.ToArray()) StopBGM(channel, useFade);
    }

    static void SwitchBGM(int channel, float fadeTime)
    {
        var (clipName, loop, _) = pieces[channel];
        var voice = Sound.Music(EnableBGM ? clipName : null, channel, loop, fadeTime);
        voice.Volume = VolumeBGM;
        pieces[channel] = (clipName, loop, voice);
    }
}
