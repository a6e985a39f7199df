namespace QarthModule.TeamRef;

/// <summary>
/// A call that is sent inside of an <see cref="TeamProtocol.EntryReq"/>. The functions for these calls share one address.
/// </summary>
public abstract record EntryQuestion<TAnswer>(string Api);
