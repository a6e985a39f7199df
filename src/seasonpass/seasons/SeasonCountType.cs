namespace Zephra;

/// <summary>
/// Which of a player's badges in a season are counted: all of them, those that he has last seen on the pass, those that he had before the
/// latest clear, or those that are still waiting to be added.
/// </summary>
public enum SeasonCountType { CURRENT, PREVIOUS, COLLECT, TEMP_COLLECT }
