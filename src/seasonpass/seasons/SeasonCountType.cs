namespace Zephra;

/// <summary>
/// A player's badges of a season: all of them, those he has last seen on the pass, and those he had before the latest clear.
/// </summary>
public enum SeasonCountType { CURRENT, PREVIOUS, COLLECT }
