namespace Zephra;

/// <summary>One of several variants of the game's data. Its portion says how many players get it.</summary>
public sealed record DataSet(string postfix, int portion);
