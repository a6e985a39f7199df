namespace Zephra;

/// A player in a group of the star league, and the stars that he has won in it.
public sealed record RankingInfo(string id, long score, string name);
