namespace Zephra;

/// <summary>Rotates a flat picture, such as the rays behind a reward. The speed is in degrees per second, counter-clockwise.</summary>
public sealed class ShineRotate(float speed) : Rotate(0, 0, speed);
