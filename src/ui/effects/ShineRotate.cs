namespace Zephra;

/// <summary>Rotates its object without end, such as the rays behind a reward. In degrees per second, counter-clockwise.</summary>
public sealed class ShineRotate(float speed) : Rotate(0, 0, speed);
