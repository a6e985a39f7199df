namespace Zephra;

/// <summary>The player's progress. Each list of stars belongs to a pack of levels, and ends with the last cleared level.</summary>
public sealed class UserGameData : BaseUserData
{
    [Compared] public int lastLevelIndex, extremeLevelIndex;
    [Compared] public List<int>? coinAddBlockIndex = [], starCounts = [];

    /// <summary>The year to which the stars and rewards of the holidays belong.</summary>
    [Compared] public int lastEventYear;
    [Compared] public List<int>? valentineStarCounts = [], easterStarCounts = [], mothersdayStarCounts = [], fireworksStarCounts = [],
        summerStarCounts = [], halloweenStarCounts = [], thanksGivingStarCounts = [], christmasStarCounts = [];

    /// <summary>The stars of the holidays' levels, in the order of the holidays.</summary>
    internal IEnumerable<List<int>?> Holidays =>
    [
        valentineStarCounts, easterStarCounts, mothersdayStarCounts, fireworksStarCounts,
        summerStarCounts, halloweenStarCounts, thanksGivingStarCounts, christmasStarCounts,
    ];

    /// <summary>All other saved values of the player, by key.</summary>
    public SortedDictionary<string, object>? kept { get; set; }
}
