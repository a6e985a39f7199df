namespace Zephra.Engine;

/// <summary>
/// The game's sounds and music, by the names of their files. Without a device nothing is heard, and all else stays the same.
/// </summary>
public static class Sound
{
    /// <summary>Samples a second that Fill makes, for each side.</summary>
    public const int Rate = Mixer.Rate;

    /// <summary>Seconds: music that begins, and one piece that follows another.</summary>
    const float Begin = 0.3f, Out = 0.5f, Between = 0.3f, In = 0.5f;

    static readonly Dictionary<string, SoundClip?> clips = [];
    static readonly Mixer mixer = new();
    static bool isHeard;

    /// <summary>What plays on each channel of music.</summary>
    static readonly Dictionary<int, (string? Name, Voice Voice)> music = [];

    /// <summary>An evening's music takes as much memory as all the rest of the game, so only what is heard is kept.</summary>
    static readonly List<SoundClip> decodedMusic = [];

    static Sound()
    {
        foreach (string resource in Resources.In("sound"))
            if (resource.EndsWith(".ogg")) clips[Path.GetFileNameWithoutExtension(resource)] = new(resource);
        // A page's first frame would wait for the length of its music.
        SoundClip[] pieces = [.. clips.Values.OfType<SoundClip>().Where(static clip => clip.IsMusic)];
        Task.Run(() => Array.ForEach(pieces, static piece => _ = piece.Frames));
        Loop.Settling += static () =>
        {
            mixer.Pass(Clock.FrameDelta);
            ForgetMusic();
        };
    }

    /// <summary>Of everything, 0 to 1.</summary>
    public static float Volume { get => mixer.Volume; set => mixer.Volume = value; }

    /// <summary>Everything stays where it is until the game goes on.</summary>
    public static bool Paused
    {
        get;
        set
        {
            field = value;
            Hold();
        }
    }

    /// <summary>Nothing is heard while the player is away.</summary>
    internal static void Hold() => mixer.IsHeld = App.IsPaused || Paused;

    /// <summary>Music steps back, as behind a popup that pauses the game.</summary>
    public static bool IsMusicHushed { get => mixer.IsHushed; set => mixer.IsHushed = value; }

    public static bool Has(string name) => clips.GetValueOrDefault(name) != null;

    /// <summary>Where too much sounds already, the new sound is left out: its voice isn't playing.</summary>
    public static Voice Play(string name, float volume = 1, float pitch = 1, bool loop = false) =>
        Find(name) is { } clip ? mixer.Play(clip, volume, pitch, loop, fadeIn: clip.IsMusic ? Begin : 0) : default;

    /// <summary>How many of a sound that comes in masses may be heard at the same time; 0: as many as are played.</summary>
    public static void Limit(string name, int atOnce) => Find(name)?.AtOnce = atOnce;

    public static int LimitOf(string name) => Find(name)?.AtOnce ?? 0;

    /// <summary>
    /// Lets a piece of music follow the current one of its channel, as a rule round and round; the one that plays goes on. Null: silence.
    /// Without a fade the one ends and the other begins at once. All channels sound together.
    /// </summary>
    public static Voice Music(string? name, int channel = 0, bool loop = true, float fadeOut = Out)
    {
        var (current, voice) = music.GetValueOrDefault(channel);
        if (name == current && voice.IsPlaying) return voice;
        bool follows = voice.IsPlaying, fades = fadeOut > 0;
        voice.Stop(fadeOut);
        voice = name == null || Find(name) is not { } clip ? default
            : mixer.Play(clip, loop: loop, delay: follows && fades ? fadeOut + Between : 0, fadeIn: !fades ? 0 : follows ? In : Begin);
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
    /// Decodes everything for a device, beside the frame: effects now, music when it's played.
    /// </summary>
    public static void Prepare()
    {
        isHeard = true;
        foreach (var clip in clips.Values)
            if (clip is { IsMusic: true, IsDecoding: false } && mixer.IsBusyWith(clip)) Decode(clip);
        SoundClip[] effects = [.. clips.Values.OfType<SoundClip>().Where(static clip => !clip.IsMusic)];
        Task.Run(() => Array.ForEach(effects, static effect => effect.Decode()));
    }

    /// <summary>The next piece of what is heard, left and right in turn; for the device, on any thread.</summary>
    public static void Fill(Span<float> output) => mixer.Fill(output);

    internal static void Reset()
    {
        mixer.Silence();
        music.Clear();
        (Volume, Paused, IsMusicHushed) = (1, false, false);
    }
}
