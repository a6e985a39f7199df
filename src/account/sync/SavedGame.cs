namespace Zephra;

/// <summary>
/// One of the player's saves, as records by name. `LastOpen` is the time at which the program was last used. It's only used if the save
/// doesn't contain the time of the last level.
/// </summary>
public sealed record SavedGame(Dictionary<string, BaseUserData> Records, DateTime? LastOpen)
{
    const string PlayedKey = "LEVEL_STARTED_AT";

    static readonly Kept<string> played = new(PlayedKey, "");

    /// <summary>Makes a save from a record of progress and the items of a wallet. Either may be missing.</summary>
    internal static SavedGame Of(object? progress, object? wallet)
    {
        Dictionary<string, BaseUserData> records = [];
        if (progress is UserGameData game) records.Add("gamedata", game);
        if (wallet is IReadOnlyDictionary<string, int> items)
            records.Add("walletdata", new UserWalletData(Wallet.ToJson(items.Select(item => (item.Key, item.Value)))));
        return new(records, null);
    }

    /// <summary>Saves the time at which the player begins a level. Merely starting the program mustn't make a save the newer one.</summary>
    public static void SetPlayed() => played.Value = ServerTimeManager.UtcNow.ToExactString();

    public DateTime? LastPlayed
    {
        get
        {
            var time = (Game?.kept?.GetValueOrDefault(PlayedKey) as string ?? "").ToExactDateTimeOrDefault();
            return time != default ? time : LastOpen;
        }
    }

    UserGameData? Game => Find<UserGameData>("gamedata");
    UserPremiumPassData? Pass => Find<UserPremiumPassData>("premiumpassdata");

    T? Find<T>(string name) where T : BaseUserData => Records.GetValueOrDefault(name) as T;

    public int Level => Game == null ? 0 : Game.lastLevelIndex + 1;
    public int Stars => Sum(Game?.starCounts);
    public int Coins => Owned("coin");

    static int Sum(List<int>? stars) => stars?.Sum(stars => Math.Max(0, stars)) ?? 0;

    int Owned(string id) => Find<UserWalletData>("walletdata")?.GetCount(id) ?? 0;

    /// <summary>
    /// The numbers by which players know their save, such as its stars and rubies, each with its picture. The first two are the most
    /// important ones.
    /// </summary>
    public (string Picture, int Count)[] Counts =>
    [
        ("img_star_on", Stars), ("icon_ruby", Coins),
        .. CoffreyInstance.catalogue.inventoryItems.Where(item => item.id != "coin").Select(item => (item.picture, Owned(item.id))),
        ("icon_starquest", Find<UserBallSkinData>(UserBallSkinData.Name)?.ballSkinIndex?.Count ?? 0),
        ("icon_extremelevel", Game?.extremeLevelIndex ?? 0),
        ("icon_piggybank_smile", Find<UserPiggyBankData>("piggybankdata")?.coin ?? 0),
        ("icon_event_summer", Game?.Holidays.Sum(Sum) ?? 0),
        ("icon_passbadge", Pass?.CurrentCount ?? 0),
        ("icon_premiumpass", Pass?.IsPremium == true ? 1 : 0),
    ];

    /// <summary>
    /// Returns one or two counts by which the player can tell this save from the other one. Usually, these are the stars and the rubies. If
    /// they and the level are the same in both saves, other counts that differ are returned.
    /// </summary>
    public (string Picture, int Count)[] Telling(SavedGame other)
    {
        var different = Counts.Except(other.Counts).ToArray();
        bool isUsual = Level != other.Level || different.Length == 0 || different.Intersect(Counts.Take(2)).Any();
        return [.. (isUsual ? Counts : different).Take(2)];
    }

    /// <summary>Whether the save has the records without which it can't be used.</summary>
    public bool IsWhole => Records.ContainsKey("gamedata") && Records.ContainsKey("walletdata");

    /// <summary>Adds the purchases of each save to the other one. Returns whether this save lacked any.</summary>
    public bool JoinPurchases(SavedGame other)
    {
        other.Add(Purchases);
        return Add(other.Purchases);
    }

    Purchase[] Purchases => [.. Find<UserPurchaseData>(UserPurchaseData.Name)?.bought ?? []];

    /// <summary>Adds the purchases that this save lacks. Returns whether there were any.</summary>
    bool Add(Purchase[] others)
    {
        Records.TryAdd(UserPurchaseData.Name, new UserPurchaseData());
        var known = Purchases.Select(bought => bought.Number).ToHashSet();
        Purchase[] lacking = Array.FindAll(others, bought => !known.Contains(bought.Number));
        foreach (var record in Records.Values) Array.ForEach(lacking, record.Add);
        return lacking.Length > 0;
    }

    /// <summary>
    /// Sets the flags (see <see cref="MarkAttribute"/>) in each save that are only set in the other one. Returns whether this save lacked
    /// any.
    /// </summary>
    public bool JoinMarks(SavedGame other)
    {
        other.TakeMarks(this);
        return TakeMarks(other);
    }

    bool TakeMarks(SavedGame other)
    {
        bool isRicher = false;
        foreach (var (name, record) in Records)
            if (other.Records.TryGetValue(name, out var there)) isRicher |= record.TakeMarks(there);
        return isRicher;
    }

    /// <summary>
    /// Adds what's only in the other save, which is equal to this one otherwise: purchases, flags, and what the player has reached (see
    /// <see cref="Pursuit"/>). Returns whether there was anything to add.
    /// </summary>
    public bool Join(SavedGame other, bool isSameAccount) => JoinPurchases(other) | JoinMarks(other)
        | (Game?.kept is { } kept && other.Game?.kept is { } others && Pursuit.Join(kept, others, isSameAccount));

    /// <summary>
    /// Deletes the values in another save that this one no longer has, but that both had before. Otherwise, joining the saves would bring
    /// them back, and a gift would come twice.
    /// </summary>
    public void DeleteIn(SavedGame other, SavedGame before)
    {
        if (before.Game?.kept is not { } had || Game?.kept is not { } has || other.Game?.kept is not { } others) return;
        foreach (string key in had.Keys.Except(has.Keys)) others.Remove(key);
    }

    /// <summary>Takes over the chosen ball from the other save, which is equal to this one otherwise.</summary>
    public void TakeBall(SavedGame other) => Records[UserBallSkinData.Name] = other.Records[UserBallSkinData.Name];

    /// <summary>
    /// The level's number as the lobby shows it. When the player has cleared all levels, it's the number of the last one.
    /// </summary>
    public Phrase LevelName => new("Lv.{0}", Math.Min(Level, Root.Data.pack.levelRecords.Count));

    /// <summary>The time at which the save was last played, as a text such as "2 days ago", by this computer's clock.</summary>
    public Phrase? WhenPlayed => LastPlayed?.ToLocalTime() is not { } time ? null : (Clock.Now.Date - time.Date).Days switch
    {
        <= 0 => new("Today, {0}", $"{time:HH:mm}"),
        1 => new("Yesterday, {0}", $"{time:HH:mm}"),
        < 14 and var days => new("{0} days ago", days),
        var days => new("{0} weeks ago", days / 7),
    };
}
