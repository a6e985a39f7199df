namespace QarthModule.TeamRef;

/// <summary>What the game asks one of the functions that share an entry: it travels inside of the entry's own message.</summary>
public abstract record EntryQuestion<TAnswer>(string Api);
