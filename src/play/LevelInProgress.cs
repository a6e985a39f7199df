namespace Zephra;

/// <summary>
/// One play of a level: its mode, the chosen boosters and the statistics. Each start makes a new one, so that nothing is left of the last
/// play. Other code that has to remember something for one play uses a <see cref="PerLevel{T}"/>.
/// </summary>
public sealed class LevelInProgress(GameMode mode, LevelData? level = null, params ReadyBooster[] boosters)
{
    static readonly PerRun<LevelInProgress?> current = new();
    static int begun;

    /// <summary>The play that has begun and not ended. Null between levels.</summary>
    public static LevelInProgress? Current => current.Value;

    /// <summary>A number that changes with every start of a level.</summary>
    public static int Version => World.Resets + begun;

    public GameMode Mode => mode;
    public LevelData? Level => level;

    /// <summary>The chosen boosters. If they bring extra balls, these are launched first in every volley, in this order.</summary>
    public ReadyBooster[] Boosters => boosters;

    public int turnCount { get; set; }
    public int warningCount { get; set; }
    public bool isKeyLevel { get; set; }
    public bool isItemUsed { get; set; }

    /// <summary>The number of blocks that the first volley has broken.</summary>
    public int firstShot { get; set; }

    /// <summary>The most blocks that one volley has broken.</summary>
    public int removeCount { get; set; }

    /// <summary>Which revival comes next in this level, from 1. Free revivals don't count.</summary>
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
