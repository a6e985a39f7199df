namespace QarthModule.ChampionsLeague;

/// A season of the league. Times are milliseconds since 1970; prizes stand in the order of the places.
public sealed record ChampionsLeagueInfo(string seasonId, long startTimestamp, long endTimestamp, ChampionsReward[] rewards)
{
    const string Current = "Curr_CL_SId_";

    static string KeyOf(string season) => $"CL_Info__{season}";

    /// Null where none is remembered, or what is can't be read.
    public static ChampionsLeagueInfo? Load() =>
        Json.Compact.TryRead(Preferences.GetText(KeyOf(Preferences.GetText(Current))), out ChampionsLeagueInfo? season, out _) ? season : null;

    /// In place of the last one.
    public void Save() => Preferences.Together(() =>
    {
        Preferences.Delete(KeyOf(Preferences.GetText(Current)));
        Preferences.SetText(Current, seasonId);
        PrefsHelper.SetText(KeyOf(seasonId), Json.Compact.Write(this));
    });

    public bool Contains(DateTime utcNow) => new DateTimeOffset(utcNow).ToUnixTimeMilliseconds() is var now && startTimestamp <= now && now <= endTimestamp;
}

public sealed record ChampionsReward(string itemId, int count);
