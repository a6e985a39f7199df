namespace Zephra;

/// <summary>
/// A player in a league's table. `Score` is the number of stars or trophies. `Prize` is the reward for the place, or null.
/// </summary>
public sealed record LeaguePlace(string Name, long Score, (string Id, int Count)? Prize, bool IsMine);
