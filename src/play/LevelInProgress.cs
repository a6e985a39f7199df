namespace Zephra;

/// <summary>
/// The level in progress: it begins and ends with its board, so whoever comes next finds nothing of it. What else is remembered of it is a
/// <see cref="PerLevel{T}"/>.
/// </summary>
public static class LevelInProgress
{
    static readonly PerWorld<GameMode?> mode = new();
    static int begun;

    /// <summary>By which rules it's played, and by whom. Null between levels.</summary>
    public static GameMode? Mode => mode.Value;

    /// <summary>Another number for each level.</summary>
    public static int Version => World.Version + begun;

    internal static void Begin(GameMode by)
    {
        begun++;
        mode.Value = by;
    }

    internal static void End() => mode.Value = null;
}
