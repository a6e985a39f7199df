using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>How a text looks. Sizes are canvas units.</summary>
public sealed record TextStyle(float Size = 22)
{
    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>The name of the font that is asked first, where that isn't the game's usual one.</summary>
    public string? Font { get; init; }

    /// <summary>Surrounds the letters and falls below them; none unless told.</summary>
    public SKColor Outline { get; init; }

    /// <summary>A share of the size, as is the drop.</summary>
    public float OutlineWidth { get; init; } = 0.07f;
    public float Drop { get; init; } = 0.05f;

    /// <summary>From one line to the next, as a share of the size.</summary>
    public float LineHeight { get; init; } = 1.37f;

    /// <summary>Where the text stands in its box, as fractions from the bottom left.</summary>
    public Vector2 Align { get; init; } = new(0.5f);

    /// <summary>What is too long for them ends in an ellipsis.</summary>
    public int MaxLines { get; init; } = int.MaxValue;

    /// <summary>For what players write: shown as it is, without tags.</summary>
    public bool Literal { get; init; }

    /// <summary>With the other's colours and outline.</summary>
    public TextStyle In(TextStyle look) => this with
    {
        Color = look.Color, Outline = look.Outline, OutlineWidth = look.OutlineWidth, Drop = look.Drop,
    };
}
