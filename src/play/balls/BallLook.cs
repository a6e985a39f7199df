using SkiaSharp;

namespace Zephra;

/// <summary>
/// The look and sound of a flying ball: its rotation, its trail, and the pitch of its hits. The trail repeats one sprite, which takes the
/// given colours in turn.
/// </summary>
public sealed record BallLook(string Trail, params SKColor[] Colors)
{
    /// <summary>Factors for the pitch: heavy balls sound an octave lower, brittle ones an octave higher.</summary>
    const float Deep = 0.5f, High = 2;

    static readonly BallLook plain = new("obj_guide", SKColors.White);

    static readonly Dictionary<string, BallLook> looks = new()
    {
        ["obj_ball_stripe"] = new("obj_guide", Tone.Vermilion.Light, Tone.Lemon.Light, Tone.Azure.Light) { Spin = 500 },
        ["obj_ball_moon"] = new("fx_spark", Tone.Violet.Light) { Spin = 40, Size = 0.13f, Apart = 0.34f, Seconds = 0.4f },
        ["obj_ball_paper"] = new("fx_shard", SKColors.White) { Spin = 260, Size = 0.09f, Apart = 0.4f, Seconds = 0.35f, Fall = 1.5f },
        ["obj_ball_melon"] = new("obj_guide", Tone.Emerald.Light, Tone.Vermilion.Light) { Spin = 420, Pitch = Deep },
        ["obj_ball_yarn"] = new("obj_guide", Tone.Pink.Light) { Spin = 420, Size = 0.05f, Apart = 0.06f, Seconds = 0.2f },
        ["obj_ball_kick"] = new("obj_guide", SKColors.White, Tone.Ink.Light) { Spin = 700, Pitch = Deep },
        ["obj_ball_court"] = new("obj_guide", Tone.Vermilion.Light) { Spin = 600, Pitch = Deep },
        ["obj_ball_lob"] = new("obj_guide", Tone.Lemon.Light) { Spin = 800, Size = 0.12f },
        ["obj_ball_peep"] = new("obj_guide", Tone.Azure.Light) { IsLookingAhead = true },
        ["obj_ball_planet"] = new("fx_spark", Tone.Pink.Light, Tone.Azure.Light) { Swing = 12, Size = 0.12f, Apart = 0.3f, Seconds = 0.4f },
        ["obj_ball_smile"] = Pieces("particle_smile") with { Swing = 25 },
        ["obj_ball_cookie"] = Pieces("particle_cookie") with { Spin = 420, Fall = 3 },
        ["obj_ball_flower"] = Pieces("particle_flower") with { Spin = 240 },
        ["obj_ball_crystal"] = Pieces("particle_crystal") with { Spin = 90, Pitch = High },
        ["obj_ball_snow"] = Pieces("particle_snow") with { Spin = 300, Seconds = 0.6f },
        ["obj_ball_donut"] = Pieces("particle_donut") with { Spin = 500, Fall = 3 },
        ["obj_ball_cat"] = Pieces("particle_cat") with { Swing = 15 },
        ["obj_ball_heart"] = Pieces("particle_heart") with { Swing = 20, Fall = -1 },
        ["obj_ball_egg"] = Pieces("particle_egg") with { Swing = 40 },
        ["obj_ball_pumpkin"] = Pieces("particle_pumpkin") with { Swing = 18, Pitch = Deep },
        ["obj_ball_bauble"] = Pieces("particle_bauble") with { Swing = 30, Pitch = High },
        ["obj_ball_laser"] = new("obj_guide", Tone.Ruby.Light) { Size = 0.12f, Seconds = 0.16f },
        ["obj_ball_power"] = new("fx_spark", Tone.Gold.Light) { Spin = 300, Size = 0.16f, Apart = 0.2f, Seconds = 0.25f },
        ["obj_img_ball_flame"] = new("obj_guide", Tone.Lemon.Light, Tone.Vermilion.Light) { Size = 0.14f, Apart = 0.06f,
            Seconds = 0.16f, Fall = -2 },
        ["obj_ball_bubble"] = new("obj_guide", Tone.Azure.Light) { Size = 0.06f, Apart = 0.3f, Seconds = 0.5f, Fall = -1.5f },
    };

    /// <summary>Returns the look of the ball with this sprite.</summary>
    public static BallLook Of(string sprite) => looks.GetValueOrDefault(sprite, plain);

    /// <summary>Returns the look of a ball whose trail consists of the pieces into which it breaks blocks.</summary>
    static BallLook Pieces(string sprite) => new(sprite, SKColors.White) { Size = 0.13f, Apart = 0.55f, Seconds = 0.4f, Fall = 1.5f };

    // ---- The ball ----

    /// <summary>
    /// The speed at which the ball turns, in degrees per second. It turns as if it rolled in the direction of its flight.
    /// </summary>
    public float Spin { get; init; }

    /// <summary>How far the ball swings to both sides, in degrees.</summary>
    public float Swing { get; init; }

    public bool IsLookingAhead { get; init; }

    /// <summary>The factor for the pitch of the ball's hits.</summary>
    public float Pitch { get; init; } = 1;

    // ---- The trail. Lengths are in world units ----

    public float Size { get; init; } = 0.09f;
    public float Apart { get; init; } = 0.11f;
    public float Seconds { get; init; } = 0.09f;

    /// <summary>The acceleration with which the trail falls. Negative if it rises.</summary>
    public float Fall { get; init; }
}
