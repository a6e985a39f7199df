namespace Zephra;

/// <summary>Spins something of the race, in degrees a second about each of its axes.</summary>
public sealed class TolvarRaceRotate(float xSpeed, float ySpeed, float zSpeed) : Rotate(xSpeed, ySpeed, zSpeed);
