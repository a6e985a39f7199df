/*
 * Takes a snapshot of the player's progress before a sync and logs it beside the values found
 * afterwards, as in "12/15" for the level. CacheBeforeDataSyncForLog has to run before the sync
 * writes anything, and SendLog after it.
 */
namespace Zephra;

/// <summary>Logs what a sync has changed for the player.</summary>
static class DataSyncLogger
{
    readonly record struct DataSyncLogData(int Level, int Coins, string Items, int PiggyCoins)
    {
        public static DataSyncLogData Now => new(Root.Data.gameData.record.currentLevelIndex, Wallet.GetItemCount("coin"),
            string.Join('_', new[] { "doubleball", "thunder", "laser", "hammer" }.Select(Wallet.GetItemCount)), PiggyBankManager.GetCoin());
    }

    /// <summary>
    /// There's a single snapshot, so a second call before SendLog replaces the first.
    /// </summary>
    static DataSyncLogData before;

    public static void CacheBeforeDataSyncForLog()
    {
        before = DataSyncLogData.Now;
        // Without this, a sync that asks nothing would be logged with the answer from an earlier
        // one.
        DataConflictResolver.DataConflictResult = ResolveDataConflictResult.None;
    }

    public static void SendLog(SyncResult result)
    {
        var now = DataSyncLogData.Now;
        AnalyticsHelper.LogEvent("DataSync", KaironHelper.UserId, KaironHelper.LoggedInType, $"{before.Level}/{now.Level}",
            $"{before.Coins}/{now.Coins}", $"{before.Items}/{now.Items}", $"{before.PiggyCoins}/{now.PiggyCoins}",
            KaironHelper.GetLoginBridge(KaironHelper.LoggedInType)?.UniqueId,
            DataConflictResolver.DataConflictResult, result);
    }
}
