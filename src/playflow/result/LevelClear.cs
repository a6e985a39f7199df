namespace Zephra;

/// <summary>
/// Saves what a clear brings: first the record and its rubies, then the progress in each part of the game. If the game is killed meanwhile,
/// either all of it is saved, or the player has to clear the level again.
/// </summary>
static class LevelClear
{
    /// <summary>The steps for modes with <see cref="GameMode.IsContentMode"/>, in this order. If one fails, the others still run.</summary>
    internal static List<Action<GameResult>> Steps { get; } =
    [
        result => PiggyBankManager.CollectStars(result.WonStars, result.Mode.GetPiggyBankPlace(result.Level.type)),
        result => StarLeagueManager.CollectStars(result.WonStars),
        Once(result => PremiumPassManager.ProcessAfterGameClear(result.PlayedLevelIndex, result.Level)),
        Once(_ =>
        {
            // Levels that are cleared without a connection don't count for the race.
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

    /// <summary>Skips a step if the level was cleared before.</summary>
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
