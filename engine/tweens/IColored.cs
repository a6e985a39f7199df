using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A drawing whose colour can be led to another one.</summary>
public interface IColored
{
    SKColor Color { get; set; }
}
