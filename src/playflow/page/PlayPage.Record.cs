/*
 * Stores a clear in a fixed order: stars, the mode's record, coins, then event progress. Levels
 * outside a pack leave at once, and modes without content stop after the coins.
 */
namespace Zephra;

/// What the player keeps of a clear.
public sealed partial class PlayPage
{
    /// Written in one step: no crash leaves a clear without its coins.
    static void RecordClear(GameResult result) => IHandler.Call(() => Preferences.Together(() =>
    {
        if (!result.IsOfPack) return;
        if (CanParticipateContentGameMode) CollectStars(result.WonStars);
        result.Mode.RecordClear(result);
        if (result.HasReward) ClearRewardPopup.GetReward(result.Level.reward);
        if (!CanParticipateContentGameMode) return;
        MedalRushManager.EndLevel();
        // A replay of a cleared main level may still have brought new stars above, but no medal or
        // pass progress.
        if (result.IsAlreadyClear) return;
        MedalRushManager.IncreaseMedalCount();
        LevelRoot.SaveLastPlayedLevel(result.PlayedLevelIndex + 1);
        PremiumPassManager.ProcessAfterGameClear(result.PlayedLevelIndex, result.Level);
    }));

    static void CollectStars(int won)
    {
        // This replaces the earlier count, even with 0 when a replay wins no new stars.
        if (PiggyBankManager.CanShow) PiggyBankManager.PiggyStarCount = Math.Min(won, 3);
        if (won > 0 && StarLeagueManager.IsEnterRanking && !StarLeagueManager.IsFinished) UpdateStarLeagueScore(won);
    }

    static void UpdateStarLeagueScore(int won)
    {
        var data = Root.Data.gameData;
        data.record.getStarCount += won;
        data.SaveContext();
        Tell(() => FirebaseRanking.WriteScore(data.record.getStarCount));
    }
}
