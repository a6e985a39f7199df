using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// What tags make of a part of a text. What is null stays as the text's own style says.
sealed class TaggedStyle : Style
{
    public SKColor? Color { get; set; }

    /// From this line to the next.
    public float? Pitch { get; set; }

    public bool IsUnderlined { get; set; }
    public string? Link { get; set; }

    /// The number of a picture that stands here in place of a letter.
    public int? Picture { get; set; }
}
