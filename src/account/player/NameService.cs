namespace Zephra;

/// <summary>
/// A service that stores the player's name and shows it to others. `Get` returns null if the service has no name. `Set` returns false if
/// the name can't be stored now. `CanChange` returns false while others have to find the player by the old name. `IsRead` returns false
/// while nobody can see the name there.
/// </summary>
public sealed record NameService(Func<string?> Get, Func<string, Task<bool>> Set, Func<bool>? CanChange = null, Func<bool>? IsRead = null);
