namespace Zephra;

/// <summary>
/// The counts of a player's badges in a season: all badges, those at the last visit to the pass, those before the latest clear, and new
/// ones that aren't added yet.
/// </summary>
public enum SeasonCountType { CURRENT, PREVIOUS, COLLECT, TEMP_COLLECT }
