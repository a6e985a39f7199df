namespace Zephra;

/// <summary>
/// When the clock is suddenly weeks away from where it was, how far the player is in all that ends with time is put aside. If the clock
/// comes back, it was wrong in between, and he goes on where he was.
/// </summary>
public static class TimeLeap
{
    sealed record Aside(DateTime Time, Dictionary<string, int> Numbers, Dictionary<string, string> Texts);

    const string SeenKey = "LAST_SEEN_TIME", AsidesKey = "BEFORE_TIME_LEAPS";

    /// <summary>How many states are kept: a player with a wrong clock may set it wrongly once more.</summary>
    const int MostAsides = 4;

    static readonly TimeSpan leap = TimeSpan.FromDays(14);

    /// <summary>The keys of what is put aside, or what they begin with. Prizes that the player has fetched stay fetched.</summary>
    static readonly string[] keys =
    [
        "REWARD7_GET_DAY", "REARD7_GET_COUNT", "custom_last_played", "WELCOMEBACK_LAST_DAY",
        "MISSION_START_DAY_KEY", "MISSION_COMPLETE_KEY", "LAST_MISSION_INDEX_KEY", "MISSION_COLLECT_COUNT_KEY",
        "ADVENTUREEVENT_", "WEEKENDEVENT_", "LAST_EVENT_", "SEASON_PASS_LAST_PLAYED_",
        "START_MEDAL_RUSH_", "END_MEDAL_RUSH_", "MEDAL_RUSH_COUNT", "CHECK_SHOW_MEDALRUSHPOPUP_KEY",
        "NEW_RANKING_INDEX", "NEW_RANKING_GROUP", "LAST_NEW_RANKING_RANK", "NEW_STARLEAGUE_START_DATE", "STARLEAGUE_TUTORIAL",
    ];

    public static void Check()
    {
        DateTime now = ServerTimeManager.UtcNow, seen = Preferences.GetText(SeenKey).ToExactDateTimeOrDefault();
        var distance = (now - seen).Duration();
        if (distance < TimeSpan.FromDays(1) || seen != default && distance > leap && !Leap(seen, now)) return;
        PrefsHelper.SetText(SeenKey, now.ToExactString());
    }

    /// <summary>The player goes on with a game from elsewhere, to which nothing belongs that was put aside here.</summary>
    public static void Forget()
    {
        Preferences.Delete(SeenKey);
        Preferences.Delete(AsidesKey);
    }

    /// <summary>False where the clock has come back, but the player's game is still being compared with the server's.</summary>
    static bool Leap(DateTime seen, DateTime now)
    {
        var asides = PrefsHelper.LoadJson<List<Aside>>(AsidesKey);
        var before = asides.Find(aside => (aside.Time - now).Duration() < leap);
        if (before != null && !LoadingHandler.IsInitSyncComplete) return false;
        if (CustomAdventureManager.OpenChest()) CoinBar.DrawAllCoinInstantly(); // put aside unopened, it would pay twice
        Wallet.Save();
        Preferences.Together(() =>
        {
            asides.Add(PutAside(seen));
            if (before != null) GoBack(before);
            PrefsHelper.SaveJson(AsidesKey, asides.Where(aside => aside != before).TakeLast(MostAsides));
        });
        if (before == null) return true;
        PlayerState.Forget();
        MirraneHelper.UploadClientData("gamedata");
        MirraneHelper.UploadClientData("premiumpassdata");
        return true;
    }

    static bool IsAmong(string key) => Array.Exists(keys, key.StartsWith) || HolidayLevels.Any(level => level.key == key);

    static IEnumerable<LevelRecordData> HolidayLevels => EventManager.EventInfos.SelectMany(info => info.Levels.levelRecords);

    static Aside PutAside(DateTime time)
    {
        var values = Preferences.Copy().Where(pair => IsAmong(pair.Key)).ToArray();
        return new(time, values.Where(pair => pair.Value is int).ToDictionary(pair => pair.Key, pair => (int)pair.Value),
            values.Where(pair => pair.Value is string).ToDictionary(pair => pair.Key, pair => (string)pair.Value));
    }

    static void GoBack(Aside before)
    {
        Preferences.DeleteAllBut(static key => !IsAmong(key));
        foreach (var (key, number) in before.Numbers) Preferences.SetInt(key, number);
        foreach (var (key, text) in before.Texts) Preferences.SetText(key, text);
    }
}
