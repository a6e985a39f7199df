namespace Zephra;

/// One of several variants of the game's data. Its portion says how many players get it.
public sealed record DataSet(string postfix, int portion);
