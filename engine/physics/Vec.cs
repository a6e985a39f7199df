using System.Numerics;

namespace Zephra.Engine;

/// <summary>A position or a vector in the world, in double precision: with floats, discs would slip through closed corners.</summary>
public readonly record struct Vec(double X, double Y)
{
    public double LengthSquared => X * X + Y * Y;
    public double Length => Math.Sqrt(LengthSquared);

    /// <summary>The vector after a quarter turn counter-clockwise.</summary>
    public Vec Left => new(-Y, X);

    /// <summary>The angle from the x axis, counter-clockwise, as <see cref="Unit"/> takes it.</summary>
    public double Degrees => Math.Atan2(Y, X) * 180 / Math.PI;

    public double Dot(Vec other) => X * other.X + Y * other.Y;

    /// <summary>Returns the vector with the same direction and this length. A zero vector stays zero.</summary>
    public Vec WithLength(double length) => this == default ? default : this * (length / Length);

    /// <summary>Returns the vector turned by the angle between the x axis and a unit vector.</summary>
    public Vec TurnedBy(Vec unit) => new(X * unit.X - Y * unit.Y, X * unit.Y + Y * unit.X);

    /// <summary>
    /// Returns the vector of length 1 at an angle from the x axis. Its coordinates are rounded, because the last digits of sine and cosine
    /// differ between computers.
    /// </summary>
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
