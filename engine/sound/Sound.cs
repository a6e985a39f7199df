namespace Zephra.Engine;

/// <summary>
/// The game's sounds and music, by the names of their files. Without a sound device everything works the same, but nothing is heard.
/// </summary>
public static class Sound
{
    /// <summary>The sample rate of <see cref="Fill"/>, per stereo channel.</summary>
    public const int Rate = Mixer.Rate;

    /// <summary>The duration of music's fade-in after silence.</summary>
    const float FirstFadeInSeconds = 0.3f;

    /// <summary>The duration of a piece's fade-out before the next piece of music.</summary>
    const float FadeOutSeconds = 0.5f;

    /// <summary>The silence between two pieces of music.</summary>
    const float GapSeconds = 0.3f;

    /// <summary>The duration of a piece's fade-in after another piece of music.</summary>
    const float FadeInSeconds = 0.5f;

    static readonly Dictionary<string, SoundClip?> clips = [];
    static readonly Mixer mixer = new();
    static bool isHeard;

    /// <summary>The piece that plays on each music channel.</summary>
    static readonly Dictionary<int, (string? Name, Voice Voice)> music = [];

    /// <summary>
    /// The music clips whose samples are in memory. All music together would take as much memory as the rest of the game, so only what is
    /// playing is kept.
    /// </summary>
    static readonly List<SoundClip> decodedMusic = [];

    static Sound()
    {
        foreach (string resource in Resources.In("sound"))
            if (resource.EndsWith(".ogg")) clips[Path.GetFileNameWithoutExtension(resource)] = new(resource);
        // Reads the lengths of all music now: the first frame of a page has no time for it.
        SoundClip[] pieces = [.. clips.Values.OfType<SoundClip>().Where(clip => clip.IsMusic)];
        Task.Run(() => Array.ForEach(pieces, piece => _ = piece.Frames));
        Loop.Settling += () =>
        {
            mixer.Pass(Clock.FrameDelta);
            ForgetMusic();
        };
    }

    /// <summary>The volume of everything, 0 to 1.</summary>
    public static float Volume { get => mixer.Volume; set => mixer.Volume = value; }

    /// <summary>Whether code has paused all sounds, as during an ad. They continue from the same position later.</summary>
    public static bool Paused
    {
        get;
        set
        {
            field = value;
            Hold();
        }
    }

    /// <summary>Pauses or resumes all sounds. They're paused while the window is minimised, or while <see cref="Paused"/> is set.</summary>
    internal static void Hold() => mixer.IsHeld = App.IsPaused || Paused;

    /// <summary>Whether the music is quieter, as behind a popup that pauses the game.</summary>
    public static bool IsMusicHushed { get => mixer.IsHushed; set => mixer.IsHushed = value; }

    public static bool Has(string name) => clips.GetValueOrDefault(name) != null;

    /// <summary>
    /// Plays a sound. If too many are playing already, the new one is left out, and the voice that is returned isn't playing.
    /// </summary>
    public static Voice Play(string name, float volume = 1, float pitch = 1, bool loop = false) =>
        Find(name) is { } clip ? mixer.Play(clip, volume, pitch, loop, fadeIn: clip.IsMusic ? FirstFadeInSeconds : 0) : default;

    /// <summary>Sets how many instances of a sound may be heard at the same time. 0 means no limit.</summary>
    public static void Limit(string name, int atOnce) => Find(name)?.AtOnce = atOnce;

    public static int LimitOf(string name) => Find(name)?.AtOnce ?? 0;

    /// <summary>
    /// Plays a piece of music, by default in a loop. If the channel already plays this piece, it goes on. Otherwise, the channel's current
    /// piece fades out first; with a fadeOut of 0, the new piece begins at once. A name of null stops the channel's music. All channels are
    /// heard together.
    /// </summary>
    public static Voice Music(string? name, int channel = 0, bool loop = true, float fadeOut = FadeOutSeconds)
    {
        var (current, voice) = music.GetValueOrDefault(channel);
        if (name == current && voice.IsPlaying) return voice;
        var (delay, fadeIn) = fadeOut <= 0 ? (0f, 0f) : voice.IsPlaying ? (fadeOut + GapSeconds, FadeInSeconds) : (0f, FirstFadeInSeconds);
        voice.Stop(fadeOut);
        voice = name != null && Find(name) is { } clip ? mixer.Play(clip, loop: loop, delay: delay, fadeIn: fadeIn) : default;
        music[channel] = (name, voice);
        return voice;
    }

    static void ForgetMusic()
    {
        for (int i = decodedMusic.Count - 1; i >= 0; i--)
            if (!mixer.IsBusyWith(decodedMusic[i]) && decodedMusic[i].Forget()) decodedMusic.RemoveAt(i);
    }

    static SoundClip? Find(string name)
    {
        if (!clips.TryGetValue(name, out var clip))
        {
            Log.Warning($"There is no sound \"{name}\"");
            clips[name] = null;
        }
        if (isHeard && clip is { IsDecoding: false }) Decode(clip);
        return clip;
    }

    static void Decode(SoundClip clip)
    {
        if (clip.IsMusic) decodedMusic.Add(clip);
        Task.Run(clip.Decode);
    }

    /// <summary>
    /// Begins to decode sounds on other threads. Called when there's a sound device: without one, nothing is heard. Effects are decoded
    /// now, and music when it's played.
    /// </summary>
    public static void Prepare()
    {
        isHeard = true;
        foreach (var clip in clips.Values)
            if (clip is { IsMusic: true, IsDecoding: false } && mixer.IsBusyWith(clip)) Decode(clip);
        SoundClip[] effects = [.. clips.Values.OfType<SoundClip>().Where(clip => !clip.IsMusic)];
        Task.Run(() => Array.ForEach(effects, effect => effect.Decode()));
    }

    /// <summary>
    /// Writes the next part of the mix, as interleaved stereo samples. The sound device calls this method on a thread of its own.
    /// </summary>
    public static void Fill(Span<float> output) => mixer.Fill(output);

    internal static void Reset()
    {
        mixer.Silence();
        music.Clear();
        Volume = 1;
        Paused = false;
        IsMusicHushed = false;
    }
}
