using System.Globalization;

namespace Zephra;

/// <summary>
/// Harder levels that interrupt the road. When the player has cleared so many main levels, the next one that he hasn't played opens, and is
/// played once, won or not.
/// </summary>
public static class ExtremeLevelManager
{
    static readonly Kept<int> step = new("EXTREME_LEVEL_STEP"), normalLevel = new("EXTREME_LEVEL_CURRENT_NORMAL_LEVEL");
    static readonly Kept<bool> isExplained = new("EXTREME_TUTORIAL");

    /// <summary>What the player gets for clearing an extreme level.</summary>
    public static readonly RewardInfo[] ExtremeRewardInfos = [new("coin", 50), new("hammer", 1), new("thunder", 1)];

    public static RewardInfo[] GetRewardInfos() => ExtremeRewardInfos;

    /// <summary>A picture and a number for each of them.</summary>
    public static void SetRewardUI(Picture[] images, Label[] texts)
    {
        foreach (var (i, reward) in ExtremeRewardInfos.Index())
        {
            images[i].Name = reward.SmallPicture;
            texts[i].SetNumber(reward.count);
        }
    }

    public static int RewardCoins => ExtremeRewardInfos.Where(reward => reward.IsCoins).Sum(reward => reward.count);

    static readonly int[] openLevels = LoadLevelList(Resources.Text("ExtremeLevel/level.txt") ?? "");

    /// <summary>After so many cleared main levels the next extreme level opens.</summary>
    public static IReadOnlyList<int> ExtremeOpenLevelList => openLevels;

    /// <summary>How many are done with, from the first one on: whatever is synced or restored, none of them comes again.</summary>
    public static int CurrentExtremeLevelIndex { get => step.Value; set => step.Value = value; }

    /// <summary>The main levels that count for openings: those cleared, and one more while the opening after them is used.</summary>
    public static int CurrentNormalLevel
    {
        get => Math.Max(normalLevel.Value, Root.Data.gameData.record.currentLevelIndex);
        set => normalLevel.Value = Math.Min(value, Root.Data.pack.levelRecords.Count);
    }

    /// <summary>0 where none follows.</summary>
    public static int NextOpenLevel => Array.Find(openLevels, static opening => opening >= CurrentNormalLevel);

    public static bool IsAllClear => CurrentExtremeLevelIndex >= openLevels.Length;

    /// <summary>An opening brings one level: as many played as there were openings means that this one is used, too.</summary>
    public static bool IsExtremeLevel => !IsAllClear && CurrentNormalLevel == NextOpenLevel
        && CurrentExtremeLevelIndex <= Array.IndexOf(openLevels, NextOpenLevel);

    /// <summary>The one that comes next, due or not. Null after the last.</summary>
    public static LevelData? GetExtremeLevelData() => IsAllClear ? null : Root.Data.extreme[CurrentExtremeLevelIndex];

    /// <summary>The one that has begun last, over or not.</summary>
    public static LevelData LastPlayed => Root.Data.extreme[Math.Max(0, CurrentExtremeLevelIndex - 1)];

    /// <summary>The current one has begun, and that counts as played.</summary>
    public static void CheckPlayed()
    {
        if (!IsExtremeLevel) return;
        Preferences.Together(static () =>
        {
            CurrentExtremeLevelIndex++;
            CurrentNormalLevel++;
        });
    }

    public static void ResetCurrentRound() => CurrentExtremeLevelIndex = CurrentNormalLevel = 0;

    /// <summary>The player knows what an extreme level brings.</summary>
    public static bool DidShowRewardTutorial { get => isExplained.Value; set => isExplained.Value = value; }

    /// <summary>Numbers with commas between them; what is none is passed over.</summary>
    internal static int[] LoadLevelList(string text) =>
    [
        .. text.Split(',').Select(each => int.TryParse(each, CultureInfo.InvariantCulture, out int count) ? count : -1)
        .Where(count => count >= 0),
    ];
}
