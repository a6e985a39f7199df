using SkiaSharp;

namespace Zephra;

/// <summary>
/// How an offer looks: the name of its picture, the tone of its ribbon, the light behind it in two tones, and a sentence, which may name
/// the price.
/// </summary>
public sealed record OfferLook(string Picture, Tone Ribbon, SKColor Glow, SKColor Rays, string Sentence)
{
    public float TitleSize { get; init; } = 39;

    /// <summary>The middle of the seal.</summary>
    public float SealX { get; init; } = 96;
    public float SealY { get; init; } = 146;

    public bool HasRays { get; init; } = true;

    public float SentenceHeight { get; init; } = 36;

    /// <summary>In place of the price.</summary>
    public string? Button { get; init; }

    /// <summary>How long the offer lasts; null where it has no end.</summary>
    public Func<TimeSpan>? Remaining { get; init; }

    /// <summary>What hangs on the card.</summary>
    public EVENT_TYPE Holiday { get; init; } = EVENT_TYPE.NONE;
}
