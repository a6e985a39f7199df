namespace Zephra;

/// <summary>What a league's table says of a player: stars or trophies, and what his place is worth.</summary>
public sealed record LeaguePlace(string Name, long Score, (string Id, int Count)? Prize, bool IsMine);
