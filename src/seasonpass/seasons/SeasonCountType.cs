namespace Zephra;

/// <summary>
/// The counts of a player's badges in a season: all his badges, those that he had at his last visit to the pass, those that he had before
/// his latest clear, and new ones that aren't added yet.
/// </summary>
public enum SeasonCountType { CURRENT, PREVIOUS, COLLECT, TEMP_COLLECT }
