namespace Zephra;

/// <summary>
/// A variant of the game's data, for experiments. The portion is its share of the players, in relation to the other sets' portions.
/// </summary>
public sealed record DataSet(string postfix, int portion);
