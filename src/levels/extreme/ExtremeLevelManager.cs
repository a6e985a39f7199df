using System.Globalization;

namespace Zephra;

/// <summary>
/// Harder levels that interrupt the road. Each opens when the player has cleared so many main levels, and is played once, won or not.
/// </summary>
public static class ExtremeLevelManager
{
    static readonly Kept<int> step = new("EXTREME_LEVEL_STEP");
    static readonly Kept<bool> isExplained = new("EXTREME_TUTORIAL");

    /// <summary>What the player gets for clearing an extreme level.</summary>
    public static readonly RewardInfo[] ExtremeRewardInfos = [new("coin", 50), new("hammer", 1), new("thunder", 1)];

    public static int RewardCoins => ExtremeRewardInfos.Where(reward => reward.IsCoins).Sum(reward => reward.count);

    static readonly int[] openLevels = LoadLevelList(Resources.Text("ExtremeLevel/level.txt") ?? "");

    /// <summary>After so many cleared main levels, one for each extreme level.</summary>
    public static IReadOnlyList<int> ExtremeOpenLevelList => openLevels;

    /// <summary>How many are done with, from the first one on: whatever is synced or restored, none of them comes again.</summary>
    public static int CurrentExtremeLevelIndex { get => step.Value; set => step.Value = value; }

    /// <summary>
    /// The extreme level whose turn it is, from 0; or -1. A player who was brought further by a sync or a developer has missed those
    /// before.
    /// </summary>
    static int Due
    {
        get
        {
            int opened = Array.IndexOf(openLevels, Root.Data.gameData.record.currentLevelIndex);
            return opened >= CurrentExtremeLevelIndex ? opened : -1;
        }
    }

    public static bool IsExtremeLevel => Due >= 0;
    public static LevelData? GetExtremeLevelData() => IsExtremeLevel ? Root.Data.extreme[Due] : null;

    /// <summary>The one that has begun last, over or not.</summary>
    public static LevelData LastPlayed => Root.Data.extreme[Math.Max(0, CurrentExtremeLevelIndex - 1)];

    /// <summary>The current one has begun, and that counts as played.</summary>
    public static void CheckPlayed()
    {
        if (IsExtremeLevel) CurrentExtremeLevelIndex = Due + 1;
    }

    /// <summary>The player knows what an extreme level brings.</summary>
    public static bool DidShowRewardTutorial { get => isExplained.Value; set => isExplained.Value = value; }

    /// <summary>Numbers with commas between them; what is none is passed over.</summary>
    internal static int[] LoadLevelList(string text) =>
    [
        .. text.Split(',').Select(each => int.TryParse(each, CultureInfo.InvariantCulture, out int count) ? count : -1)
        .Where(count => count >= 0),
    ];
}
