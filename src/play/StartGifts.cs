namespace Zephra;

/// <summary>Help at the start of a level: extra balls, a rocket that turns a block into a firecracker, and thunder.</summary>
public readonly record struct StartGifts(bool HasBalls, bool HasRocket, bool HasThunder);
