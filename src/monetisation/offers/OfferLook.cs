using SkiaSharp;

namespace Zephra;

/// <summary>
/// The look of an offer: the name of its picture, the colour of its ribbon, two colours for the light behind it, and a sentence, which may
/// contain the price.
/// </summary>
public sealed record OfferLook(string Picture, Tone Ribbon, SKColor Glow, SKColor Rays, string Sentence)
{
    public float TitleSize { get; init; } = 39;

    /// <summary>The centre of the round label that shows the discount, in canvas units.</summary>
    public float SealX { get; init; } = 96;
    public float SealY { get; init; } = 146;

    public bool HasRays { get; init; } = true;

    public float SentenceHeight { get; init; } = 36;

    /// <summary>The text on the button, or null if it shows the price.</summary>
    public string? Button { get; init; }

    /// <summary>The time until the offer ends, or null if it has no end.</summary>
    public Func<TimeSpan>? Remaining { get; init; }

    /// <summary>The holiday for which the card is decorated.</summary>
    public EVENT_TYPE Holiday { get; init; } = EVENT_TYPE.NONE;
}
