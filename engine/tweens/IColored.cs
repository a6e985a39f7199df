using SkiaSharp;

namespace Zephra.Engine;

/// A drawing whose colour can be led to another one.
public interface IColored
{
    SKColor Color { get; set; }
}
