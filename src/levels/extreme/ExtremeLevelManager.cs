namespace Zephra;

/// <summary>
/// Extreme levels: harder ones between the main levels. One opens after certain numbers of cleared main levels. The player can play it
/// once, win or lose.
/// </summary>
public static class ExtremeLevelManager
{
    static readonly Kept<int> step = new("EXTREME_LEVEL_STEP"), normalLevel = new("EXTREME_LEVEL_CURRENT_NORMAL_LEVEL");
    static readonly Kept<bool> isExplained = new("EXTREME_TUTORIAL");

    /// <summary>The rewards for clearing an extreme level.</summary>
    public static readonly RewardInfo[] ExtremeRewardInfos = [new("coin", 50), new("hammer", 1), new("thunder", 1)];

    static readonly int[] openLevels = LoadLevelList(Resources.Text("ExtremeLevel/level.txt") ?? "");

    public static RewardInfo[] GetRewardInfos() => ExtremeRewardInfos;

    /// <summary>Shows a picture and a number for each reward.</summary>
    public static void SetRewardUI(Picture[] images, Label[] texts)
    {
        foreach (var (i, reward) in ExtremeRewardInfos.Index())
        {
            images[i].Name = reward.SmallPicture;
            texts[i].SetNumber(reward.count);
        }
    }

    public static int RewardCoins => ExtremeRewardInfos.Where(reward => reward.IsCoins).Sum(reward => reward.count);

    /// <summary>The numbers of cleared main levels after which an extreme level opens.</summary>
    public static IReadOnlyList<int> ExtremeOpenLevelList => openLevels;

    /// <summary>The number of extreme levels that the player has begun. They never come again, even after a sync or a restore.</summary>
    public static int CurrentExtremeLevelIndex { get => step.Value; set => step.Value = value; }

    /// <summary>The number of cleared main levels; one more if the player has begun the extreme level that opened after them.</summary>
    public static int CurrentNormalLevel
    {
        get => Math.Max(normalLevel.Value, Root.Data.gameData.record.currentLevelIndex);
        set => normalLevel.Value = Math.Min(value, Root.Data.pack.levelRecords.Count);
    }

    /// <summary>The number of cleared main levels after which the next extreme level opens. 0 if no extreme level follows.</summary>
    public static int NextOpenLevel => Array.Find(openLevels, opening => opening >= CurrentNormalLevel);

    public static bool IsAllClear => CurrentExtremeLevelIndex >= openLevels.Length;

    /// <summary>Whether an extreme level is open. Once the player has begun the level, it isn't open any more.</summary>
    public static bool IsExtremeLevel => !IsAllClear && CurrentNormalLevel == NextOpenLevel
        && CurrentExtremeLevelIndex <= Array.IndexOf(openLevels, NextOpenLevel);

    /// <summary>Returns the next extreme level, whether it's open or not. Null after the last one.</summary>
    public static LevelData? GetExtremeLevelData() => IsAllClear ? null : Root.Data.extreme[CurrentExtremeLevelIndex];

    /// <summary>The extreme level that was begun last.</summary>
    public static LevelData LastPlayed => Root.Data.extreme[Math.Max(0, CurrentExtremeLevelIndex - 1)];

    /// <summary>Counts the current extreme level as played. Called when it begins.</summary>
    public static void CheckPlayed()
    {
        if (!IsExtremeLevel) return;
        Preferences.Together(() =>
        {
            CurrentExtremeLevelIndex++;
            CurrentNormalLevel++;
        });
    }

    public static void ResetCurrentRound() => CurrentExtremeLevelIndex = CurrentNormalLevel = 0;

    /// <summary>Whether the rewards of extreme levels have been explained to the player.</summary>
    public static bool DidShowRewardTutorial { get => isExplained.Value; set => isExplained.Value = value; }

    /// <summary>Parses numbers separated by commas. Anything else is skipped.</summary>
    internal static int[] LoadLevelList(string text) =>
        [.. text.Split(',').Select(each => int.TryParse(each, out int count) ? count : -1).Where(count => count >= 0)];
}
