using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// <summary>What tags make of a part of a text. What is null stays as the text's own style says.</summary>
sealed class TaggedStyle : Style
{
    public SKColor? Color { get; set; }

    /// <summary>From this line to the next.</summary>
    public float? Pitch { get; set; }

    public bool IsUnderlined { get; set; }
    public string? Link { get; set; }

    /// <summary>The emoji font is asked first.</summary>
    public bool IsEmoji { get; private set; }

    public TaggedStyle AsEmoji()
    {
        var emoji = (TaggedStyle)MemberwiseClone();
        emoji.IsEmoji = true;
        return emoji;
    }

    /// <summary>The number of a picture that stands here in place of a letter.</summary>
    public int? Picture { get; set; }
}
