using SkiaSharp;

namespace Zephra;

/// <summary>
/// A colour of the game in four shades: the lit edge, the face, the shaded edge and the outline. Most texts on the face are outlined in the
/// last shade.
/// </summary>
public sealed record Tone(SKColor Light, SKColor Base, SKColor Shade, SKColor Deep)
{
    public static readonly Tone
        Lemon = Of(0xFFE680, 0xFFCB2B, 0xF0A010, 0xA45C00),
        Emerald = Of(0x66E6A8, 0x12BE70, 0x0A9A5A, 0x04573A),
        Azure = Of(0x86C6FF, 0x3D95FF, 0x1F6FE0, 0x0C3D94),
        Violet = Of(0xA873FF, 0x7430E0, 0x561BB4, 0x2F0A73),
        Pink = Of(0xFFA6CC, 0xF2609F, 0xD63B80, 0x861448),
        Vermilion = Of(0xFF8663, 0xE8371A, 0xBF200C, 0x6E0A04),
        Leaf = Of(0xA6F06A, 0x4FCB3A, 0x2FA52C, 0x0F5F1E),
        Gold = Of(0xFFE88A, 0xFFC02E, 0xEE930F, 0x8F4A00),
        Aqua = Of(0x8DF3F5, 0x26CFE0, 0x10A3BE, 0x075E78),
        Ruby = Of(0xFF8FB0, 0xF0305F, 0xC01048, 0x6E0330),
        Dusk = Of(0x8E78E8, 0x6149C2, 0x47329C, 0x241660),
        Ink = Of(0x6C66A8, 0x3B3474, 0x282156, 0x120C33),
        Paper = Of(0xFFFFFF, 0xFFF6E6, 0xF0DCC4, 0xB08F84),
        Ember = Of(0xFFC46B, 0xFF8A1F, 0xDE6206, 0x7C2C02),
        Bronze = Of(0xFFC79A, 0xE08A4E, 0xB9642E, 0x6B3010),
        Mute = Of(0xB9B2DA, 0x8F86BA, 0x726899, 0x3F3768);

    /// <summary>The colour of important texts on light cards.</summary>
    public static readonly SKColor Text = Rgb(0x3A2A6B);

    /// <summary>The colour of less important texts on light cards.</summary>
    public static readonly SKColor SecondText = Rgb(0x6F5C96);

    /// <summary>The colour of texts on the player's own row of a list, which is yellow.</summary>
    public static readonly SKColor OnYellow = Rgb(0x8F5509);

    /// <summary>The colour of texts on other players' rows of a list, which are blue.</summary>
    public static readonly SKColor OnBlue = Rgb(0x12457B);

    public static readonly SKColor Curtain = Rgb(0x160C42);

    /// <summary>
    /// Returns the style for a text on a face of this colour. The alignment is 0 for left, 0.5 for centred and 1 for right.
    /// </summary>
    public TextStyle Letters(float size, float align = 0.5f) => new(size)
    {
        Color = this == Paper ? Text : this == Mute ? Rgb(0xE4DFF2) : SKColors.White,
        Outline = this == Paper || this == Mute ? default : Deep,
        Align = new(align, 0.5f),
    };

    static Tone Of(uint light, uint face, uint shade, uint deep) => new(Rgb(light), Rgb(face), Rgb(shade), Rgb(deep));

    static SKColor Rgb(uint color) => new(0xFF000000 | color);
}
