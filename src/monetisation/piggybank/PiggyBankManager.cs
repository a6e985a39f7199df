namespace Zephra;

/// <summary>How full the bank is, and how far the lobby's offer of it has come since the player was last in a level.</summary>
public enum PIGGYBANK_STATE { NONE, READY, CANBUY, FULL }

/// <summary>New stars drop coins into a bank. Once there are enough, the player may buy what it holds.</summary>
public static class PiggyBankManager
{
    public const int MinCoin = 250, OriginalMaxCoin = 650, GoldenPiggyMaxCoin = 700;

    public const string BundleID = "piggybank";

    const int MostStars = 3;

    static readonly int[] coinsPerStar = [10, 15, 20, 15, 20];

    /// <summary>What has gone in, as his other computers know it: what the bank holds may become less with time alone.</summary>
    internal static readonly Kept<int> coins = new("PIGGYBANK_COINS");

    static readonly Kept<bool> isIntroduced = new("PIGGY_FIRST_ARRIVAL_LEVEL");
    static readonly Kept<PIGGYBANK_STATE> offer = new("PIGGY_LEAVE_PLAYPAGE_STATE");

    /// <summary>The day on which it was armed.</summary>
    static readonly Kept<DateTime> offerDate = new("PIGGY_LEAVE_PLAYPAGE_DATE");

    static readonly PerPlayer<(int Stars, int Before)> last = new();

    public static bool CanShow => Opening.PiggyBank.IsReached;

    // ---- What it holds ----

    /// <summary>What only a golden one has room for is gone with the season.</summary>
    public static int GetCoin() => Math.Min(coins.Value, MaxCoin);
    public static void SetCoin(int count) => coins.Value = count;

    /// <summary>Adds as many coins as there's room for.</summary>
    public static void AddCoin(int coin) => SetCoin(Math.Clamp(GetCoin() + coin, 0, MaxCoin));

    /// <summary>Gives up for good what only a golden one has room for.</summary>
    public static void RefreshMaxCoin()
    {
        if (coins.Value > OriginalMaxCoin) SetCoin(OriginalMaxCoin);
    }

    /// <summary>With the season pass, until the season ends.</summary>
    public static bool IsGoldenPiggy => PremiumPassManager.HasGoldenPiggyBank;

    public static int MaxCoin => IsGoldenPiggy ? GoldenPiggyMaxCoin : OriginalMaxCoin;

    public static bool CanBuy => GetCoin() >= MinCoin;
    public static bool IsFull => GetCoin() >= MaxCoin;

    /// <summary>READY from the count on that opens it, CANBUY when it's full.</summary>
    public static PIGGYBANK_STATE GetState() => IsFull ? PIGGYBANK_STATE.CANBUY : CanBuy ? PIGGYBANK_STATE.READY : PIGGYBANK_STATE.NONE;

    // ---- Stars ----

    /// <summary>New ones of the last clear.</summary>
    public static int PiggyStarCount => last.Value.Stars;

    /// <summary>What the bank held before those stars.</summary>
    public static int PrevCoin => last.Value.Before;

    /// <summary>Their coins are in the bank from now on; the player sees them drop in later.</summary>
    public static void CollectStars(int won, PiggyBankCollectPlace place)
    {
        if (!CanShow) return;
        int stars = Math.Min(won, MostStars);
        last.Value = (stars, GetCoin());
        if (stars > 0) AddCoin(stars * GetRubyCount(place));
    }

    public static int GetRubyCount(PiggyBankCollectPlace place) => coinsPerStar[(int)place];

    public static PiggyBankCollectPlace ConvertLevelTypeToPiggyBankCollectPlace(LevelType type) => (PiggyBankCollectPlace)type;

    // ---- When it shows itself ----

    /// <summary>It has opened, and the player doesn't know it.</summary>
    public static bool IsFirstArrivalLevel => CanShow && !isIntroduced.Value;

    public static void SetIntroduced() => isIntroduced.Value = true;

    /// <summary>Offers what was saved up at the next visit of the lobby, once a day.</summary>
    public static void SetLeavePlayPage()
    {
        if (!CanShow || !CanBuy || offerDate.Value >= ServerTimeManager.Today) return;
        offerDate.Value = ServerTimeManager.Today;
        offer.Value = PIGGYBANK_STATE.READY;
    }

    /// <summary>Whether the lobby shows it now: when it can be bought, and once more when it's full.</summary>
    public static bool IsLeavePlayPageCheck() =>
        CanShow && CanBuy && (offer.Value == PIGGYBANK_STATE.READY || offer.Value == PIGGYBANK_STATE.CANBUY && IsFull);

    /// <summary>The lobby has shown it.</summary>
    public static void SetShown() => offer.Value = IsFull ? PIGGYBANK_STATE.FULL : PIGGYBANK_STATE.CANBUY;
}
