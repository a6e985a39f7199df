namespace Zephra;

/// <summary>One of the player's games by its records, and when it was played last.</summary>
public sealed record SavedGame(IReadOnlyDictionary<string, BaseUserData> Records, DateTime? LastPlayed)
{
    /// <summary>The last counts are those of a year or a season.</summary>
    const int TimeBound = 3;

    UserGameData? Game => Find<UserGameData>("gamedata");

    T? Find<T>(string name) where T : BaseUserData => Records.GetValueOrDefault(name) as T;

    public int Level => Game == null ? 0 : Game.lastLevelIndex + 1;
    public int Stars => Sum(Game?.starCounts);
    public int Coins => Owned("coin");

    static int Sum(List<int>? stars) => stars?.Sum(static stars => Math.Max(0, stars)) ?? 0;

    int Owned(string id) => Find<UserWalletData>("walletdata")?.GetCount(id) ?? 0;

    /// <summary>What players see of a game, each count with its picture. The first two say most.</summary>
    public (string Picture, int Count)[] Counts =>
    [
        ("img_star_on", Stars), ("icon_ruby", Coins),
        .. CoffreyInstance.catalogue.inventoryItems.Where(static item => item.id != "coin").Select(item => (item.picture, Owned(item.id))),
        ("icon_starquest", Find<UserBallSkinData>("ballskindata")?.ballSkinIndex?.Count ?? 0),
        ("icon_extremelevel", Game?.extremeLevelIndex ?? 0),
        ("icon_piggybank_smile", Find<UserPiggyBankData>("piggybankdata")?.coin ?? 0),
        ("icon_event_summer", Game?.Holidays.Sum(Sum) ?? 0),
        ("icon_passbadge", Find<UserPremiumPassData>("premiumpassdata")?.CurrentCount ?? 0),
        ("icon_premiumpass", Find<UserPremiumPassData>("premiumpassdata")?.IsPremium == true ? 1 : 0),
    ];

    /// <summary>Which of the counts tell the player two games apart: stars and rubies, unless these are the same.</summary>
    public static int[] Telling(SavedGame one, SavedGame other)
    {
        var counts = one.Counts.Zip(other.Counts).ToArray();
        bool isPlain = one.Level != other.Level || counts.Take(2).Any(static pair => pair.First != pair.Second);
        return [.. Enumerable.Range(0, counts.Length).Where(i => isPlain || counts[i].First != counts[i].Second).Take(2)];
    }

    /// <summary>Without these records it's no game to go on with.</summary>
    public bool IsWhole => Records.ContainsKey("gamedata") && Records.ContainsKey("walletdata");

    /// <summary>A record that only one of them has makes a difference.</summary>
    public bool IsSameAs(SavedGame server) => Records.Count == server.Records.Count
        && Records.All(record => server.Records.TryGetValue(record.Key, out var other) && record.Value.Equals(other));

    /// <summary>The player would find no difference, and isn't asked for one.</summary>
    public bool LooksLike(SavedGame other) => Level == other.Level && Counts.SequenceEqual(other.Counts);

    /// <summary>
    /// What he has won and not spent, as far as it doesn't change with time alone. How often he has bought something also stands for a
    /// season's pass.
    /// </summary>
    public string Possessions => string.Join('|', [Level, Find<UserPurchaseData>("purchasedata")?.purchased ?? 0,
        .. Counts.SkipLast(TimeBound).Select(static count => count.Count)]);

    /// <summary>In a holiday or a season, which possessions don't tell.</summary>
    public bool IsAheadOf(SavedGame other) =>
        Counts.Zip(other.Counts).TakeLast(TimeBound).Any(static pair => pair.First.Count > pair.Second.Count);

    /// <summary>As the lobby counts: who has cleared all levels stays at the last one.</summary>
    public Phrase LevelName => new("Lv.{0}", Math.Min(Level, Root.Data.pack.levelRecords.Count));

    /// <summary>As players say it, on the device's clock.</summary>
    public Phrase? WhenPlayed => LastPlayed?.ToLocalTime() is not { } time ? null : (Clock.Now.Date - time.Date).Days switch
    {
        <= 0 => new("Today, {0}", $"{time:HH:mm}"),
        1 => new("Yesterday, {0}", $"{time:HH:mm}"),
        < 14 and var days => new("{0} days ago", days),
        var days => new("{0} weeks ago", days / 7),
    };
}
