namespace Zephra.Engine;

/// <summary>
/// The properties of an object that a tween can change. When a tween begins to change a property, earlier tweens of that property end.
/// </summary>
[Flags]
enum Property { None, X = 1, Y = 2, Place = X | Y, Size = 4, Scale = 8, Angle = 16, Alpha = 32, Color = 64 | Alpha }
