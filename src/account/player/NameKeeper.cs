namespace Zephra;

/// <summary>
/// A service that shows the player's name to others. Get is null while it has none, Set false where it can't store one now, and
/// <see cref="CanChange"/> false while others have to find the player under his old name. While <see cref="IsRead"/> is false nobody else
/// reads it there, and it's only kept for later.
/// </summary>
public sealed record NameKeeper(Func<string?> Get, Func<string, Task<bool>> Set, Func<bool>? CanChange = null, Func<bool>? IsRead = null);
