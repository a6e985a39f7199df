namespace Zephra;

/// <summary>
/// How far the player has come. Stars are those of a pack's levels up to the last cleared one; Uncleared stands for one that he has passed
/// over.
/// </summary>
public sealed class UserGameData : BaseUserData
{
    public const int Uncleared = -1;

    [Compared] public int lastLevelIndex, extremeLevelIndex;
    [Compared] public List<int>? coinAddBlockIndex = [], starCounts = [];

    /// <summary>The holiday packs' levels and prizes are those of that year.</summary>
    [Compared] public int lastEventYear;
    [Compared] public List<int>? valentineStarCounts = [], easterStarCounts = [], mothersdayStarCounts = [], fireworksStarCounts = [],
        summerStarCounts = [], halloweenStarCounts = [], thanksGivingStarCounts = [], christmasStarCounts = [];

    internal IEnumerable<List<int>?> Holidays =>
    [
        valentineStarCounts, easterStarCounts, mothersdayStarCounts, fireworksStarCounts,
        summerStarCounts, halloweenStarCounts, thanksGivingStarCounts, christmasStarCounts,
    ];

    /// <summary>The holiday prizes that he has fetched, as in CHRISTMAS_0. Old records don't know.</summary>
    public List<string>? eventRewards { get; set; }

    /// <summary>Gifts that their services may offer again.</summary>
    public List<string>? receivedGifts { get; set; } = [];

    /// <summary>How many daily rewards he has had, and when the last. Old records don't know.</summary>
    public int dailyRewards { get; set; }
    public DateTime? lastDailyReward { get; set; }

    /// <summary>The day of the last mission whose rubies he has had, and how far he is in the weekend adventure that ends then.</summary>
    public DateTime? lastMission { get; set; }
    public DateTime? adventureEnd { get; set; }
    public int adventureStage { get; set; }
    public int adventureClears { get; set; }
}
