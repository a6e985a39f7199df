using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// <summary>The style that tags give a part of a text. Values that are null come from the text's own style.</summary>
sealed class TaggedStyle : Style
{
    public SKColor? Color { get; set; }

    /// <summary>The distance from this line to the next one, if a tag sets it.</summary>
    public float? Pitch { get; set; }

    public bool IsUnderlined { get; set; }
    public string? Link { get; set; }

    /// <summary>Whether the emoji font is tried first.</summary>
    public bool IsEmoji { get; private set; }

    public TaggedStyle AsEmoji()
    {
        var emoji = (TaggedStyle)MemberwiseClone();
        emoji.IsEmoji = true;
        return emoji;
    }

    /// <summary>
    /// The number of the sprite from a tag "&lt;sprite=n>". It's shown in place of the text, which is only a placeholder.
    /// </summary>
    public int? Picture { get; set; }
}
