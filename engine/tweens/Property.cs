namespace Zephra.Engine;

/// <summary>The properties of an object that a tween can change. A tween that begins to change one ends those that already do.</summary>
[Flags]
enum Property { None, X = 1, Y = 2, Place = X | Y, Size = 4, Scale = 8, Angle = 16, Alpha = 32, Color = 64 | Alpha }
