namespace Zephra.Engine;

/// <summary>What a tween changes of its thing. Two that change the same don't run side by side.</summary>
[Flags]
enum Property { None, X = 1, Y = 2, Place = X | Y, Size = 4, Scale = 8, Angle = 16, Alpha = 32, Color = 64 | Alpha }
