using System.Numerics;

namespace Zephra.Engine;

/// <summary>A place or a way in the world. Double precision, so that a disc never slips through a closed corner.</summary>
public readonly record struct Vec(double X, double Y)
{
    public double LengthSquared => X * X + Y * Y;
    public double Length => Math.Sqrt(LengthSquared);

    /// <summary>A quarter turn counter-clockwise.</summary>
    public Vec Left => new(-Y, X);

    /// <summary>Counter-clockwise from the x axis, as `Unit` takes them.</summary>
    public double Degrees => Math.Atan2(Y, X) * 180 / Math.PI;

    public double Dot(Vec other) => X * other.X + Y * other.Y;

    /// <summary>The same direction; zero, which has none, stays zero.</summary>
    public Vec WithLength(double length) => this == default ? default : this * (length / Length);

    /// <summary>Turned as far as a unit vector is turned from the x axis.</summary>
    public Vec TurnedBy(Vec unit) => new(X * unit.X - Y * unit.Y, X * unit.Y + Y * unit.X);

    /// <summary>One unit long. Rounded, because the last digits of sine and cosine differ between machines.</summary>
    public static Vec Unit(double degrees)
    {
        var (sin, cos) = Math.SinCos(degrees * Math.PI / 180);
        return new(Math.Round(cos, 12), Math.Round(sin, 12));
    }

    public override string ToString() => $"({X}, {Y})";

    public static Vec operator +(Vec a, Vec b) => new(a.X + b.X, a.Y + b.Y);
    public static Vec operator -(Vec a, Vec b) => new(a.X - b.X, a.Y - b.Y);
    public static Vec operator *(Vec a, double factor) => new(a.X * factor, a.Y * factor);

    public static implicit operator Vec(Vector2 v) => new(v.X, v.Y);
    public static explicit operator Vector2(Vec v) => new((float)v.X, (float)v.Y);
}
