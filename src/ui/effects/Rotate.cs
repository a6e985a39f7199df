using System.Numerics;

namespace Zephra;

/// <summary>
/// Rotates its object around one or more axes, with speeds in degrees per second. By default it spins around the vertical axis, as a coin
/// does.
/// </summary>
public class Rotate(float xSpeed = 0, float ySpeed = 100, float zSpeed = 0) : Component, IFrame
{
    Vector2 size, angle;

    protected override void OnFirstFrame() => size = Owner.Scale;

    public void OnFrame()
    {
        Owner.Rotation = (Owner.Rotation + zSpeed * Clock.GameDelta) % 360;
        angle += new Vector2(xSpeed, ySpeed) * Clock.GameDelta;
        if (xSpeed != 0) Owner.Scale = Owner.Scale with { Y = size.Y * Narrowed(angle.X) };
        if (ySpeed != 0) Owner.Scale = Owner.Scale with { X = size.X * Narrowed(angle.Y) };
    }

    static float Narrowed(float degrees) => MathF.Cos(degrees % 360 * MathF.PI / 180);
}
