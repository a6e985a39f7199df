namespace Zephra;

/// <summary>
/// What the game remembers of its player outside of his records. It begins anew with each player, when it's next asked for.
/// <code>static readonly PerPlayer&lt;ItemInfo[]> items = new(() => []);</code>
/// </summary>
public sealed class PerPlayer<T>(Func<T> begin) : PerRun<T>(begin)
{
    /// <summary>With the type's default to begin with.</summary>
    public PerPlayer() : this(static () => default!) { }

    protected override int Version => PlayerState.Version;
}
