namespace Zephra;

/// <summary>
/// A variant of the game's data, for A/B tests. The portion is its weight: a set with twice the portion gets twice the players.
/// </summary>
public sealed record DataSet(string postfix, int portion);
