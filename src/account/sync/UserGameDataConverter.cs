namespace Zephra;

sealed class UserGameDataConverter() : DataConverterBase<UserGameData>("gamedata")
{
    static readonly (EVENT_TYPE Type, Func<Data.Root, PackData> Pack, Func<UserGameData, List<int>?> Stars)[] events =
    [
        (EVENT_TYPE.VALENTINE, static root => root.valentine, static data => data.valentineStarCounts),
        (EVENT_TYPE.EASTER, static root => root.easter, static data => data.easterStarCounts),
        (EVENT_TYPE.MOTHERSDAY, static root => root.mothersday, static data => data.mothersdayStarCounts),
        (EVENT_TYPE.FIREWORKS, static root => root.fireworks, static data => data.fireworksStarCounts),
        (EVENT_TYPE.SUMMER, static root => root.summer, static data => data.summerStarCounts),
        (EVENT_TYPE.HALLOWEEN, static root => root.halloween, static data => data.halloweenStarCounts),
        (EVENT_TYPE.THANKSGIVINGDAY, static root => root.thanksgivingday, static data => data.thanksGivingStarCounts),
        (EVENT_TYPE.CHRISTMAS, static root => root.christmas, static data => data.christmasStarCounts),
    ];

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
        foreach (var (_, pack, stars) in events) stars(data)!.AddRange(pack(Root.Data).GetStars());
        return data;
    }

    /// <summary>The other records say the same of what they know, unless they're newer.</summary>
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
        foreach (var (type, pack, stars) in events)
        {
            pack(Root.Data).SetStars(stars(data));
            if (data.kept != null) continue;
            for (int prize = 0; prize < EventManager.RewardInfosList.Count; prize++)
                EventManager.SaveRewardRecord(type, prize, IsClear(stars(data), (prize + 1) * EventManager.LevelsToReward - 1));
        }
    }

    static bool IsClear(List<int>? stars, int level) => level < stars?.Count && stars[level] != PackData.Uncleared;
}
