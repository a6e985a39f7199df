namespace Zephra;

/// <summary>
/// A static value that belongs to the level in progress. In each new level it's created anew at its first use.
/// <code>static readonly PerLevel&lt;int> shown = new();</code>
/// </summary>
public sealed class PerLevel<T>(Func<T> begin) : PerRun<T>(begin)
{
    /// <summary>Lets the value begin as its type's default.</summary>
    public PerLevel() : this(() => default!) { }

    protected override int Version => LevelInProgress.Version;
}
