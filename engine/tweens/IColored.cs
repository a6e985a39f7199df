using SkiaSharp;

namespace Zephra.Engine;

/// <summary>A drawable whose colour can be tweened.</summary>
public interface IColored
{
    SKColor Color { get; set; }
}
