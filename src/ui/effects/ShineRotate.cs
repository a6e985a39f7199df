namespace Zephra;

/// <summary>Turns its object on and on, as the rays behind a prize. In degrees a second, counter-clockwise.</summary>
public sealed class ShineRotate(float speed) : Rotate(0, 0, speed);
