namespace Zephra;

/// <summary>
/// The state of the bank, as <see cref="PiggyBankManager.GetState"/> returns it. For the bank's offer in the lobby, the values mean
/// something else: READY is an offer that is still to be shown, CANBUY one that was shown, and FULL one that was shown for a full bank.
/// </summary>
public enum PIGGYBANK_STATE { NONE, READY, CANBUY, FULL }

/// <summary>The piggy bank: each new star adds rubies to it. When there are enough, the player can buy them.</summary>
public static class PiggyBankManager
{
    public const int MinCoin = 250, OriginalMaxCoin = 650, GoldenPiggyMaxCoin = 700;

    public const string BundleID = "piggybank";

    const int MaxStars = 3;

    static readonly int[] coinsPerStar = [10, 15, 20, 15, 20];

    /// <summary>
    /// The stored number of rubies, which the cloud save has, too. The bank may hold fewer than that: a golden bank becomes an ordinary one
    /// when the season ends.
    /// </summary>
    internal static readonly Kept<int> coins = new("PIGGYBANK_COINS");

    static readonly Kept<bool> isIntroduced = new("PIGGY_FIRST_ARRIVAL_LEVEL");
    static readonly Kept<PIGGYBANK_STATE> offer = new("PIGGY_LEAVE_PLAYPAGE_STATE");

    /// <summary>The day on which the last offer in the lobby was prepared.</summary>
    static readonly Kept<DateTime> offerDate = new("PIGGY_LEAVE_PLAYPAGE_DATE");

    static readonly PerPlayer<(int Stars, int Before)> last = new();

    public static bool CanShow => Opening.PiggyBank.IsReached;

    // ---- Contents ----

    /// <summary>
    /// Returns the number of rubies in the bank. When a golden bank becomes an ordinary one at the end of the season, it holds fewer.
    /// </summary>
    public static int GetCoin() => Math.Min(coins.Value, MaxCoin);
    public static void SetCoin(int count) => coins.Value = count;

    /// <summary>Adds rubies until the bank is full.</summary>
    public static void AddCoin(int coin) => SetCoin(Math.Clamp(GetCoin() + coin, 0, MaxCoin));

    /// <summary>Deletes the rubies that only a golden bank could hold.</summary>
    public static void RefreshMaxCoin()
    {
        if (coins.Value > OriginalMaxCoin) SetCoin(OriginalMaxCoin);
    }

    /// <summary>
    /// Whether the bank is golden, and holds more rubies. A golden bank is the first premium reward of the season pass, and ends with the
    /// season.
    /// </summary>
    public static bool IsGoldenPiggy => PremiumPassManager.HasGoldenPiggyBank;

    public static int MaxCoin => IsGoldenPiggy ? GoldenPiggyMaxCoin : OriginalMaxCoin;

    public static bool CanBuy => GetCoin() >= MinCoin;
    public static bool IsFull => GetCoin() >= MaxCoin;

    /// <summary>Returns the bank's state: READY when the player can buy its rubies, CANBUY when it's full.</summary>
    public static PIGGYBANK_STATE GetState() => IsFull ? PIGGYBANK_STATE.CANBUY : CanBuy ? PIGGYBANK_STATE.READY : PIGGYBANK_STATE.NONE;

    // ---- Stars ----

    /// <summary>The number of new stars in the last level that the player has cleared.</summary>
    public static int PiggyStarCount => last.Value.Stars;

    /// <summary>The number of rubies in the bank before the player last cleared a level.</summary>
    public static int PrevCoin => last.Value.Before;

    /// <summary>Puts the rubies for new stars into the bank at once. The player sees them drop in later.</summary>
    public static void CollectStars(int won, PiggyBankCollectPlace place)
    {
        if (!CanShow) return;
        int stars = Math.Min(won, MaxStars);
        last.Value = (stars, GetCoin());
        if (stars > 0) AddCoin(stars * GetRubyCount(place));
    }

    public static int GetRubyCount(PiggyBankCollectPlace place) => coinsPerStar[(int)place];

    public static PiggyBankCollectPlace ConvertLevelTypeToPiggyBankCollectPlace(LevelType type) => (PiggyBankCollectPlace)type;

    // ---- When the bank is offered ----

    /// <summary>Whether the bank is unlocked, but wasn't explained to the player yet.</summary>
    public static bool IsFirstArrivalLevel => CanShow && !isIntroduced.Value;

    public static void SetIntroduced() => isIntroduced.Value = true;

    /// <summary>Lets the lobby offer the bank at the player's next visit, once a day.</summary>
    public static void SetLeavePlayPage()
    {
        if (!CanShow || !CanBuy || offerDate.Value >= ServerTimeManager.Today) return;
        offerDate.Value = ServerTimeManager.Today;
        offer.Value = PIGGYBANK_STATE.READY;
    }

    /// <summary>Whether the lobby offers the bank now: when the player can buy its rubies, and again when it's full.</summary>
    public static bool IsLeavePlayPageCheck() =>
        CanShow && CanBuy && (offer.Value == PIGGYBANK_STATE.READY || offer.Value == PIGGYBANK_STATE.CANBUY && IsFull);

    /// <summary>Marks the offer in the lobby as shown.</summary>
    public static void SetShown() => offer.Value = IsFull ? PIGGYBANK_STATE.FULL : PIGGYBANK_STATE.CANBUY;
}
