namespace Zephra;

/// <summary>
/// What a clear brings: first the record and its coins, then what each part of the game makes of it. Killed in the midst of it, the player
/// has all of that or plays the level again.
/// </summary>
static class LevelClear
{
    /// <summary>For levels with gifts and streaks, in this order. A step that fails leaves the others alone.</summary>
    internal static List<Action<GameResult>> Steps { get; } =
    [
        result => PiggyBankManager.CollectStars(result.WonStars, result.Mode.GetPiggyBankPlace(result.Level.type)),
        result => StarLeagueManager.CollectStars(result.WonStars),
        Once(result => PremiumPassManager.ProcessAfterGameClear(result.PlayedLevelIndex, result.Level)),
        Once(_ =>
        {
            if (GlobalNetworkChecker.IsReachable) TolvarRaceHelper.SubmitAsync().Forget();
        }),
        _ => MedalRushManager.EndLevel(),
        Once(_ => MedalRushManager.IncreaseMedalCount()),
        Once(result => LevelRoot.SaveLastPlayedLevel(result.PlayedLevelIndex + 1)),
        result =>
        {
            if (result.Mode.IsRaced) LeaderboardDataHelper.UploadPlayerData();
        },
    ];

    /// <summary>Not again when the level is played again.</summary>
    static Action<GameResult> Once(Action<GameResult> step) => result =>
    {
        if (!result.IsAlreadyClear) step(result);
    };

    public static void Record(GameResult result)
    {
        if (!result.IsOfPack) return;
        Preferences.Together(() =>
        {
            Guard.Try(() => result.Mode.RecordClear(result));
            if (result.HasReward) Guard.Try(() => ClearRewardPopup.GetReward(result.Level.reward));
            if (!result.Mode.IsContentMode) return;
            foreach (var step in Steps) Guard.Try(() => step(result));
        });
    }
}
