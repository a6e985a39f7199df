namespace Zephra;

/// <summary>What helps the player from a level's start on: extra balls, a rocket that makes a bomb, a thunderbolt.</summary>
public readonly record struct StartGifts(bool HasBalls, bool HasRocket, bool HasThunder);
