namespace Zephra;

/// <summary>
/// A player's badges of a season: all of them, those he has last seen on the pass, those he had before the latest clear, and those that
/// are still to be collected.
/// </summary>
public enum SeasonCountType { CURRENT, PREVIOUS, COLLECT, TEMP_COLLECT }
