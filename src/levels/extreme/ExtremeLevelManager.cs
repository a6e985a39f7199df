using System.Globalization;

namespace Zephra;

/// Harder levels that interrupt the road. Each opens when the player has cleared so many main levels, and is played once, won or not.
public static class ExtremeLevelManager
{
    const string StepKey = "EXTREME_LEVEL_STEP", RewardTutorialKey = "EXTREME_TUTORIAL";

    public static readonly RewardInfo[] ExtremeRewardInfos = [new("coin", 50), new("hammer", 1), new("thunder", 1)];

    /// After so many cleared main levels, one for each extreme level.
    public static IReadOnlyList<int> ExtremeOpenLevelList { get; } = LoadLevelList(Resources.Text("ExtremeLevel/level.txt") ?? "");

    /// The one to play next, from 0: so many have been played.
    public static int CurrentExtremeLevelIndex
    {
        get => Preferences.GetInt(StepKey);
        set => PrefsHelper.SetInt(StepKey, value);
    }

    public static bool IsAllClear => CurrentExtremeLevelIndex >= ExtremeOpenLevelList.Count;

    /// It's the turn of one. Whoever comes here from further on, as after a sync, plays what he has missed.
    public static bool IsExtremeLevel =>
        !IsAllClear && Root.Data.gameData.record.currentLevelIndex >= ExtremeOpenLevelList[CurrentExtremeLevelIndex];

    public static LevelData? GetExtremeLevelData() => IsAllClear ? null : Root.Data.extreme[CurrentExtremeLevelIndex];

    /// The current one has begun, and that counts as played.
    public static void CheckPlayed()
    {
        if (!IsAllClear) CurrentExtremeLevelIndex++;
    }

    /// The player knows what an extreme level brings.
    public static bool DidShowRewardTutorial
    {
        get => Preferences.Has(RewardTutorialKey);
        set => PrefsHelper.SetDone(RewardTutorialKey, value);
    }

    /// Numbers with commas between them; what is none is passed over.
    internal static int[] LoadLevelList(string text) =>
    [
        .. text.Split(',').Select(each => int.TryParse(each, CultureInfo.InvariantCulture, out int count) ? count : -1).Where(count => count >= 0),
    ];
}
