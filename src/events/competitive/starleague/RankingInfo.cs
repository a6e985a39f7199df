namespace Zephra;

/// <summary>A player in a group of the star league, and the stars that they have won in it.</summary>
public sealed record RankingInfo(string id, long score, string name);
