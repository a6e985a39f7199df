namespace Zephra;

/// <summary>Turns its object on and on, as the rays behind a prize. In degrees a second, counter-clockwise.</summary>
public sealed class ShineRotate(float speed) : Component, IFrame
{
    public void OnFrame() => Owner.Rotation = (Owner.Rotation + speed * Clock.GameDelta) % 360;
}
