namespace Zephra;

/// What the game remembers of its player outside of his records. It begins anew with each player, when it's next asked for.
///
///     static readonly PerPlayer<ItemInfo[]> items = new(() => []);
public sealed class PerPlayer<T>(Func<T> begin) : PerWorld<T>(begin)
{
    /// With the type's default to begin with.
    public PerPlayer() : this(static () => default!) { }

    protected override int Version => PlayerState.Version;
}
