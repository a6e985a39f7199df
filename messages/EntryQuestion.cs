namespace QarthModule.TeamRef;

/// <summary>A call of one of the functions that share an address. It's sent inside of an <see cref="TeamProtocol.EntryReq"/>.</summary>
public abstract record EntryQuestion<TAnswer>(string Api);
