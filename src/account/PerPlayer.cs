namespace Zephra;

/// <summary>
/// A static value that belongs to the current player and isn't saved. When another player has taken over, it's created anew at its next
/// use.
/// <code>static readonly PerPlayer&lt;ItemInfo[]> items = new(() => []);</code>
/// </summary>
public sealed class PerPlayer<T>(Func<T> begin) : PerRun<T>(begin)
{
    /// <summary>Creates a value that begins as the default of its type.</summary>
    public PerPlayer() : this(() => default!) { }

    protected override int Version => PlayerState.Version;
}
