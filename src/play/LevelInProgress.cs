namespace Zephra;

/// <summary>
/// One play of a level: by which rules, by whom, and how it has gone so far. Each start makes a new one, so nothing of the last one is
/// left. What else is remembered of it is a <see cref="PerLevel{T}"/>.
/// </summary>
public sealed class LevelInProgress(GameMode mode, LevelData? level = null, params ReadyBooster[] boosters)
{
    static readonly PerWorld<LevelInProgress?> current = new();
    static int begun;

    /// <summary>Null between levels.</summary>
    public static LevelInProgress? Current => current.Value;

    /// <summary>Another number for each level.</summary>
    public static int Version => World.Version + begun;

    public GameMode Mode => mode;
    public LevelData? Level => level;

    /// <summary>Their balls lead every volley, in this order.</summary>
    public ReadyBooster[] Boosters => boosters;

    public int turnCount { get; set; }
    public int warningCount { get; set; }
    public bool isKeyLevel { get; set; }
    public bool isItemUsed { get; set; }

    /// <summary>Blocks broken by the first volley, and by the best one.</summary>
    public int firstShot { get; set; }
    public int removeCount { get; set; }

    /// <summary>The number of the next revival.</summary>
    public int revivalCount { get; set; } = 1;
    public int watchVideoCount { get; set; }
    public bool isRevivalUsed { get; set; }

    internal static LevelInProgress Begin(GameMode mode, LevelData? level = null, params ReadyBooster[] boosters)
    {
        begun++;
        return current.Value = new(mode, level, boosters);
    }

    internal static void End() => current.Value = null;
}
