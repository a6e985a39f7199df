namespace Zephra.Engine;

/// The game's sounds and music, by the names of their files. Without a device nothing is heard, and all else stays the same.
public static class Sound
{
    /// Samples a second that Fill makes, for each side.
    public const int Rate = Mixer.Rate;

    /// Seconds: music that begins, and one piece that follows another.
    const float Begin = 0.3f, Out = 0.5f, Between = 0.3f, In = 0.5f;

    static readonly Dictionary<string, SoundClip?> clips = [];
    static readonly Mixer mixer = new();
    static bool isHeard, isAway;
    static string? piece;
    static Voice music;

    static Sound()
    {
        foreach (string resource in Resources.In("sound"))
            if (resource.EndsWith(".ogg")) clips[Path.GetFileNameWithoutExtension(resource)] = new(resource);
        Loop.Settling += static () => mixer.Pass(Clock.FrameDelta);
        App.Paused += static paused =>
        {
            isAway = paused;
            mixer.IsHeld = isAway || Paused;
        };
    }

    /// Of everything, 0 to 1.
    public static float Volume { get => mixer.Volume; set => mixer.Volume = value; }

    /// Everything stays where it is until the game goes on.
    public static bool Paused
    {
        get;
        set
        {
            field = value;
            mixer.IsHeld = isAway || value;
        }
    }

    /// Music steps back, as behind a popup that pauses the game.
    public static bool IsMusicHushed { get => mixer.IsHushed; set => mixer.IsHushed = value; }

    public static bool Has(string name) => clips.GetValueOrDefault(name) != null;

    /// Where too much sounds already, the new sound is left out: its voice isn't playing.
    public static Voice Play(string name, float volume = 1, float pitch = 1, bool loop = false) =>
        Find(name) is { } clip ? mixer.Play(clip, volume, pitch, loop, fadeIn: clip.IsMusic ? Begin : 0) : default;

    /// Lets a piece of music follow the current one, round and round; the one that plays goes on. Null: silence.
    public static Voice Music(string? name)
    {
        if (name == piece && music.IsPlaying) return music;
        bool follows = music.IsPlaying;
        music.Stop(Out);
        piece = name;
        if (name == null || Find(name) is not { } clip) return music = default;
        return music = mixer.Play(clip, loop: true, delay: follows ? Out + Between : 0, fadeIn: follows ? In : Begin);
    }

    static SoundClip? Find(string name)
    {
        if (!clips.TryGetValue(name, out var clip))
        {
            Log.Warning($"There is no sound \"{name}\"");
            clips[name] = null;
        }
        if (isHeard && clip is { IsDecoding: false }) Task.Run(clip.Decode);
        return clip;
    }

    /// Decodes everything for a device, beside the frame: effects now, music when it's played.
    public static void Prepare()
    {
        isHeard = true;
        var wanted = clips.Values.Where(clip => clip is { IsMusic: false } or { IsMeasured: true }).ToArray();
        Task.Run(() => Array.ForEach(wanted, clip => clip!.Decode()));
    }

    /// The next piece of what is heard, left and right in turn; for the device, on any thread.
    public static void Fill(Span<float> output) => mixer.Fill(output);

    internal static void Reset()
    {
        mixer.Silence();
        (isAway, Volume, Paused, IsMusicHushed) = (false, 1, false, false);
    }
}
