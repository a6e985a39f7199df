namespace Zephra;

/// <summary>
/// A variant of the game's data for A/B tests. The portion is its weight when players are distributed among the data sets.
/// </summary>
public sealed record DataSet(string postfix, int portion);
