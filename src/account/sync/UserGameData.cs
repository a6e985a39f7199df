namespace Zephra;

/// <summary>How far the player has come. Stars are those of a pack's levels up to the last cleared one.</summary>
public sealed class UserGameData : BaseUserData
{
    [Compared] public int lastLevelIndex, extremeLevelIndex;
    [Compared] public List<int>? coinAddBlockIndex = [], starCounts = [];

    /// <summary>The holiday packs' levels and prizes are those of that year.</summary>
    [Compared] public int lastEventYear;
    [Compared] public List<int>? valentineStarCounts = [], easterStarCounts = [], mothersdayStarCounts = [], fireworksStarCounts = [],
        summerStarCounts = [], halloweenStarCounts = [], thanksGivingStarCounts = [], christmasStarCounts = [];

    /// <summary>In the order of the events.</summary>
    internal IEnumerable<List<int>?> Holidays =>
    [
        valentineStarCounts, easterStarCounts, mothersdayStarCounts, fireworksStarCounts,
        summerStarCounts, halloweenStarCounts, thanksGivingStarCounts, christmasStarCounts,
    ];

    /// <summary>All that the game keeps of him besides, by key.</summary>
    public SortedDictionary<string, object>? kept { get; set; }
}
