using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>The style of a text. Sizes are in canvas units.</summary>
public sealed record TextStyle(float Size = 22)
{
    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>The name of the font to try first, if that isn't the default one.</summary>
    public string? Font { get; init; }

    /// <summary>The colour of the outline around and below the letters. By default there's none.</summary>
    public SKColor Outline { get; init; }

    /// <summary>The width of the outline, in relation to the font size.</summary>
    public float OutlineWidth { get; init; } = 0.07f;

    /// <summary>The distance by which the outline is stretched downwards, like a short shadow, in relation to the font size.</summary>
    public float Drop { get; init; } = 0.05f;

    /// <summary>The distance from one line to the next in relation to the font size.</summary>
    public float LineHeight { get; init; } = 1.37f;

    /// <summary>The text's position in its box: (0, 0) is the lower left corner.</summary>
    public Vector2 Align { get; init; } = new(0.5f);

    /// <summary>The greatest number of lines. A longer text ends in an ellipsis.</summary>
    public int MaxLines { get; init; } = int.MaxValue;

    /// <summary>Whether tags are shown as plain text. Needed for texts that players have written.</summary>
    public bool Literal { get; init; }

    /// <summary>This style with the colours and the outline of another one.</summary>
    public TextStyle In(TextStyle look) => this with
    {
        Color = look.Color, Outline = look.Outline, OutlineWidth = look.OutlineWidth, Drop = look.Drop,
    };
}
