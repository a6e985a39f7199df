namespace Zephra;

/// <summary>The balls: which ones the player has, and which one is in use.</summary>
public static class BallSkins
{
    /// <summary>The ball that every player has. It isn't in the table of balls.</summary>
    public static readonly StarQuestInfo Plain = new() { spriteName = "obj_ball", ballName = "ball", ballSize = 2 };

    internal static readonly Kept<bool> hasAllOfPurchase = new("HasAllBallChecked");

    static List<StarQuestInfo> All => Root.Data.starQuest.quests;

    /// <summary>All balls in the order that the player sees.</summary>
    public static IEnumerable<StarQuestInfo> InOrder => All.OrderBy(ball => ball.order).Prepend(Plain);

    /// <summary>
    /// The name of the sprite of the ball that the player plays with. A ball that they try out takes the place of their own.
    /// </summary>
    public static string InUse => Root.Data.gameData.record switch
    {
        { trialBallName: { Length: > 0 } tried } => tried,
        { currentBallName: { Length: > 0 } chosen } => chosen,
        _ => Plain.spriteName,
    };

    public static bool Owns(StarQuestInfo ball) => ball == Plain || ball.record.isGet;

    /// <summary>Whether the player has enough stars for the ball and hasn't fetched it yet.</summary>
    public static bool IsClaimable(StarQuestInfo ball) =>
        ball.starCount > 0 && !ball.record.isGet && Director.totalStarCount >= ball.starCount;

    public static IEnumerable<StarQuestInfo> Claimable => All.Where(IsClaimable);
    public static bool HasClaimable => Claimable.Any();

    /// <summary>
    /// The player's stars and the number that the next ball needs, such as "12/30". If stars bring no more balls, only the player's stars.
    /// </summary>
    public static string StarGoal
    {
        get
        {
            int stars = Director.totalStarCount;
            var next = All.Find(ball => ball.starCount > 0 && ball.starCount >= stars && !ball.record.isGet);
            return next == null ? $"{stars:00}" : $"{stars:00}/{next.starCount:00}";
        }
    }

    /// <summary>The indices of the player's balls in the table.</summary>
    internal static int[] Owned => [.. Enumerable.Range(0, All.Count).Where(i => All[i].record.isGet)];

    public static void Give(StarQuestInfo ball)
    {
        ball.record.isGet = true;
        ball.SaveContext();
        MirraneHelper.UploadClientData("ballskindata");
    }

    /// <summary>Buys a ball for rubies. Returns false if the player hasn't got enough rubies, or already has the ball.</summary>
    public static bool Buy(StarQuestInfo ball)
    {
        if (ball.cost < 1 || ball.record.isGet || !Wallet.Owns("coin", ball.cost)) return false;
        AnalyticsHelper.LogEvent("Economy", "BALL", "Ball", 1, ball.cost);
        AnalyticsHelper.LogEvent("BuyBall", ball.ballName, Wallet.GetItemCount("coin"));
        AppsFlyerLogger.SendEvent("BuyBall");
        Preferences.Together(() =>
        {
            Goods.Pay("coin", ball.cost, nameof(COFFREY_WHERE.iap_ballinfo), "ballskin");
            Give(ball);
        });
        AppsFlyerLogger.SendEvent("Coffrey_Use");
        return true;
    }

    /// <summary>Lets the player play with this ball from now on, if they have it.</summary>
    public static void Use(StarQuestInfo ball)
    {
        if (!Owns(ball)) return;
        var data = Root.Data.gameData;
        data.record.currentBallName = ball.spriteName;
        data.record.ballParticleName = ball.particleName;
        data.record.trialBallName = "";
        data.SaveContext();
    }

    /// <summary>Lets the player use a ball for one level.</summary>
    public static void Try(StarQuestInfo ball)
    {
        var data = Root.Data.gameData;
        data.record.trialBallName = ball.spriteName;
        data.record.ballParticleName = ball.particleName;
        data.SaveContext();
    }

    /// <summary>
    /// Gives all balls to a player who has bought the item "allballskin". This happens only once: balls that are added to the game later
    /// aren't included.
    /// </summary>
    public static void CheckAll()
    {
        if (!Wallet.Owns("allballskin") || hasAllOfPurchase.Value || Root.Data.starQuest.IsClearAllQuest()) return;
        Preferences.Together(() =>
        {
            hasAllOfPurchase.Value = true;
            foreach (var ball in All) Give(ball);
        });
    }
}
