namespace Zephra;

sealed class UserGameDataConverter() : DataConverterBase<UserGameData>("gamedata")
{
    public override UserGameData LoadFromClient()
    {
        var record = Root.Data.gameData.record;
        var data = new UserGameData
        {
            lastLevelIndex = record.currentLevelIndex,
            extremeLevelIndex = ExtremeLevelManager.CurrentExtremeLevelIndex,
            coinAddBlockIndex = [.. record.coinAddBlockIndex],
            lastEventYear = EventManager.GetLastEventYear(),
            kept = DeviceSettings.PlayersValues,
        };
        data.starCounts!.AddRange(Root.Data.pack.GetStars());
        foreach (var (info, stars) in EventManager.EventInfos.Zip(data.Holidays)) stars!.AddRange(info.Levels.GetStars());
        return data;
    }

    /// <summary>
    /// Replaces the player's preferences by those in the save. The save's other records are taken over afterwards, and may have newer
    /// values.
    /// </summary>
    public override void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, BaseUserData> server)
    {
        if (server.GetValueOrDefault(Key) is not UserGameData { kept: { } kept }) return;
        DeviceSettings.Replace(kept);
        PlayerState.Renew();
    }

    protected override void SaveToClient(UserGameData data)
    {
        var game = Root.Data.gameData;
        game.record.currentLevelIndex = data.lastLevelIndex;
        game.record.coinAddBlockIndex = data.coinAddBlockIndex ?? [];
        game.SaveContext();
        ExtremeLevelManager.CurrentExtremeLevelIndex = data.extremeLevelIndex;
        Root.Data.pack.SetStars(data.starCounts);
        if (data.lastEventYear != 0) EventManager.SetLastEventYear(data.lastEventYear);
        foreach (var (info, stars) in EventManager.EventInfos.Zip(data.Holidays))
        {
            info.Levels.SetStars(stars);
            if (data.kept != null) continue;
            // Saves of early versions don't tell which rewards the player has got: those for cleared levels count as claimed.
            for (int i = 0; i < EventManager.RewardInfosList.Count; i++)
                EventManager.SaveRewardRecord(info.Type, i, info.Levels[(i + 1) * EventManager.LevelsToReward - 1].record.isClear);
        }
    }
}
