namespace Zephra;

/// <summary>The boosters, which the player chooses in the popup before a level and pays for when it begins.</summary>
public static class ReadyBoosterManager
{
    static readonly Kept<bool> didShowTutorial = new("READY_BOOSTER_TUTORIAL");

    /// <summary>All boosters. Their balls are launched first in every volley, in this order.</summary>
    static readonly ReadyBooster[] readyBoosters =
    [
        new(ReadyBooster.TrioBall, "reward_booster_trio", "Trio Ball", "10 more balls that split in three at their first hit.",
            price: 180, BallType.TRIOBALL, 10),
        new(ReadyBooster.FlameBall, "reward_booster_flame", "Flame Ball", "10 more balls that hit twice as hard.",
            price: 150, BallType.FLAME, 10),
        new(ReadyBooster.BubbleBall, "reward_booster_bubbleballs", "Bubble Balls", "10 more balls that bounce off the ground once.",
            price: 100, BallType.BUBBLE, 10),
        new(ReadyBooster.Add5Ball, "reward_booster_add5", "+5 Balls", "5 more balls in every shot.", price: 0, BallType.ADD5, 5),
        new(ReadyBooster.RemoveGhost, "reward_ghost", "Ghost Remover", "Turns all ghost bricks into plain ones.", price: 120),
    ];

    public static ReadyBooster GetReadyBooster(string name) => readyBoosters.Single(booster => booster.Name == name);

    /// <summary>The boosters that the player has chosen.</summary>
    public static IEnumerable<ReadyBooster> Used => readyBoosters.Where(booster => booster.IsUse);

    /// <summary>Whether any of the chosen boosters brings balls.</summary>
    public static bool CheckBallBooster() => GetBallCount() > 0;
    public static int GetBallCount() => Used.Sum(booster => booster.Value);

    // ---- Before the level ----

    /// <summary>Deselects all boosters.</summary>
    public static void Init()
    {
        foreach (var booster in readyBoosters) booster.IsUse = false;
    }

    /// <summary>Returns the price of all chosen boosters, for a player who owns none of them.</summary>
    public static int GetUsedTotalPrice() => Used.Sum(booster => booster.Price);

    /// <summary>Pays for the chosen boosters. Returns those that the player could pay for.</summary>
    public static ReadyBooster[] UseReadyBooster()
    {
        foreach (var booster in Used)
        {
            if (booster.IsRewardItem) CoffreyLogHelper.SendLog(COFFREY_WHERE.ready, booster.Name, isAD: true);
            else if (!Goods.Use(booster.Name, booster.Price, COFFREY_WHERE.ready, "ReadyPopup")) booster.IsUse = false;
            AppsFlyerLogger.SendEvent("Coffrey_Use");
        }
        return [.. Used];
    }

    // ---- The explanation ----

    public static bool DidShowReadyBoosterTutorial { get => didShowTutorial.Value; set => didShowTutorial.Value = value; }

    /// <summary>
    /// Whether boosters can be used. In the main levels, the player first has to reach a certain level. In other modes, they're always
    /// open.
    /// </summary>
    public static bool AreOpen(GameMode mode) => !mode.IsMain || CanHaveBoosterLevel;
    public static bool CanHaveBoosterLevel => Opening.Boosters.IsReached;

    /// <summary>Whether boosters have just opened, and haven't been explained yet.</summary>
    public static bool CanShowTutorial => Opening.Boosters.IsNew && !DidShowReadyBoosterTutorial;
}
