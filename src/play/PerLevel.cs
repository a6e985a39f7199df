namespace Zephra;

/// <summary>
/// What is remembered of the level in progress outside of its board. It begins anew with each level, when it's next asked for.
/// <code>static readonly PerLevel&lt;int> shown = new();</code>
/// </summary>
public sealed class PerLevel<T>(Func<T> begin) : PerRun<T>(begin)
{
    /// <summary>With the type's default to begin with.</summary>
    public PerLevel() : this(static () => default!) { }

    protected override int Version => LevelInProgress.Version;
}
