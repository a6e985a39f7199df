using SkiaSharp;

namespace Zephra;

/// <summary>
/// The look of a season and the name of its pass. Some seasons have the look of a holiday. `Holiday` is written as in the middle of a
/// sentence, such as "Mother's day".
/// </summary>
public sealed record PremiumPassTheme(string Holiday, string SpriteName, Tone Tone)
{
    /// <summary>The colours of a step: its free half, its premium half, and the line between them.</summary>
    public readonly record struct RowColors(SKColor Free, SKColor Premium, SKColor Line);

    public static readonly PremiumPassTheme
        Plain = new("premium", "", Tone.Gold)
        {
            Open = Row(0x315D89, 0x4B7DAF, 0x194068), Locked = Row(0x20456A, 0x2D557D, 0x13314F), Title = Rgb(0xFFD200),
        },
        MothersDay = new("Mother's day", "mothersday", Tone.Pink)
        {
            Open = Row(0x27A29B, 0x52C9C2, 0x03706A), Locked = Row(0x1B7273, 0x318586, 0x03504C), Title = Rgb(0xE9438E), PatternAlpha = 20,
            FreeTicketTone = Tone.Aqua,
        },
        Fireworks = new("Fireworks", "fireworks", Tone.Azure)
        {
            Open = Row(0xA01B1B, 0xB32626, 0x790808), Locked = Row(0x751515, 0x7F1B1B, 0x570909), Title = Rgb(0x3C78FF), PatternAlpha = 35,
        },
        Summer = new("Summer", "summer", Tone.Ember)
        {
            Open = Row(0x0067B6, 0x0F81D9, 0x00518E), Locked = Row(0x085680, 0x106392, 0x003B68), Title = Rgb(0xFF6000), PatternAlpha = 45,
        },
        Halloween = new("Halloween", "halloween", Tone.Ember)
        {
            Open = Row(0x811DB0, 0xA335D7, 0x6E119A), Locked = Row(0x57167D, 0x682291, 0x47096B), Title = Rgb(0xFF7E00), PatternAlpha = 45,
            FreeTicketTone = Tone.Ember,
        };

    public static PremiumPassTheme Of(SeasonInfo? season) => season?.SeasonNumber switch
    {
        25 or 26 => MothersDay,
        30 => Fireworks,
        32 => Summer,
        37 => Halloween,
        _ => Plain,
    };

    // ---- Texts ----

    public string TitleText => $"{Holiday} PASS".ToUpperInvariant();

    /// <summary>The name of the pass as a title, such as "Mother's Day Pass".</summary>
    public string PassName => string.Join(' ', $"{Holiday} pass".Split(' ').Select(Capitalized));

    /// <summary>The name of the pass at the beginning of a sentence, such as "Mother's day pass".</summary>
    public string PassNameAtStart => Capitalized($"{Holiday} pass");

    static string Capitalized(string text) => text[..1].ToUpperInvariant() + text[1..];

    public string OfferText => $"Unlock the {Holiday} rewards!";

    // ---- Pictures ----

    public bool IsPlain => SpriteName == "";

    string PassSprite => IsPlain ? "premiumpass" : $"{SpriteName}pass";
    string Suffix => IsPlain ? "" : $"_{SpriteName}";

    public string Icon => $"icon_{PassSprite}";
    public string StartImage => $"img_{PassSprite}_start";
    public string ContinueImage => $"img_{PassSprite}_continue_back";
    public string PresentImage => $"img_{PassSprite}_rewards";
    public string FreeFrame => $"board_free{Suffix}";
    public string FreeTicket => $"img_ticket_free{Suffix}";
    public string Head => $"img_pass_head{Suffix}";
    public string Pattern => $"deco_bg{Suffix}";

    /// <summary>
    /// Returns the sprite of a part of a reward's chest: "bottom", "top", or "top_open" for the open lid. Premium rewards of later steps
    /// have richer chests.
    /// </summary>
    public string GetChest(SeasonStepRewardInfo reward, string part)
    {
        const int stepsPerChest = 5;
        if (reward.ParentStepInfo.IsBonus) return $"chest_{part}_bonus{Suffix}";
        if (reward.RewardType == RewardType.FREE) return $"chest_{part}_free";
        return $"chest_{part}_premium{Suffix}{(IsPlain ? "" : "_")}{reward.ParentStepInfo.StepIndex / stepsPerChest}";
    }

    // ---- Colours ----

    /// <summary>The colours of open steps.</summary>
    public RowColors Open { get; private init; }
    public RowColors Locked { get; private init; }
    public SKColor Title { get; private init; }
    public Tone FreeTicketTone { get; private init; } = Tone.Azure;

    /// <summary>The opacity of the holiday's pattern on the steps, from 0 to 255.</summary>
    public byte PatternAlpha { get; private init; }

    static RowColors Row(uint free, uint premium, uint line) => new(Rgb(free), Rgb(premium), Rgb(line));
    static SKColor Rgb(uint color) => new(0xFF000000 | color);
}
