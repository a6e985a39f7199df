namespace Zephra;

/// <summary>Spins its object about its upright axis, as a coin does.</summary>
public sealed class Rotate : Component, IFrame
{
    /// <summary>In degrees a second.</summary>
    const float Speed = 100;

    float angle, width;

    protected override void OnFirstFrame() => width = Owner.Scale.X;

    public void OnFrame()
    {
        angle = (angle + Speed * Clock.GameDelta) % 360;
        Owner.Scale = Owner.Scale with { X = width * MathF.Cos(angle * MathF.PI / 180) };
    }
}
