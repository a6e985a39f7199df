namespace Zephra;

/// <summary>Spins an object of the race, in degrees per second around each of its axes.</summary>
public sealed class TolvarRaceRotate(float xSpeed, float ySpeed, float zSpeed) : Rotate(xSpeed, ySpeed, zSpeed);
