namespace Zephra;

/// <summary>Sells all balls at once. Opens by itself only once.</summary>
public sealed class BallSkinBundlePopup : OfferPopup
{
    const int Columns = 7, MaxRows = 3;

    /// <summary>The value of each ball that can't be earned with stars, in rubies. Only used to compute the discount.</summary>
    const int BallPrice = 500;

    /// <summary>The total value of the balls that can be earned with stars, in rubies. Only used to compute the discount.</summary>
    const int OthersPrice = 1000;

    /// <summary>The price of this offer, converted to rubies. Only used to compute the discount.</summary>
    const int BundlePrice = 750;

    internal static readonly Kept<bool> isSeen = new("BALLSKINBUNDLE_POPUP_SHOW_KEY");

    static readonly OfferLook look = new("", Tone.Azure, new(0xFF3D95FF), new(0xFFBFE6FF), "")
    {
        TitleSize = 41, SealX = 116, SealY = 142, SentenceHeight = 110,
    };

    /// <summary>The balls in the picture's ball machine and beside it: centre, size and angle.</summary>
    static readonly (float X, float Y, float Size, float Angle)[] inside =
    [
        (178, 162, 58, 25), (222, 166, 58, -22), (266, 162, 58, -19), (155, 125, 58, -16), (199, 127, 58, -13), (243, 128, 58, -10),
        (285, 124, 58, -7), (176, 88, 58, -4), (220, 89, 58, -1), (264, 87, 58, 2), (198, 51, 58, 5), (243, 50, 58, 8),
    ], outside = [(316, 238, 53, -20), (120, 236, 58, 10), (74, 240, 47, -14), (360, 236, 58, 0)];

    readonly Label desc;

    public BallSkinBundlePopup() : base("ALL BALLS", nameof(COFFREY_WHERE.iap_ballskin), "ballskinbundle", look)
    {
        Scatter("fx_spark", (530, 118, 29, 0), (560, 190, 19, 0), (64, 250, 19, 0), (214, 60, 19, 0));
        string[] balls = [.. Root.Data.starQuest.Pictures];
        Hero.Picture("img_ballmachine_back", 88, -1, 264, 264);
        Put(inside, balls);
        Hero.Picture("img_ballmachine", 88, -1, 264, 264);
        Put(outside, balls[inside.Length..]);

        desc = Contents.Text("", 84, 416, 472, 42, 28);
        var well = Contents.Panel("ui_well", 96, 466, 448, 206);
        int columns = Math.Max(Columns, (balls.Length + MaxRows - 1) / MaxRows);
        float room = 420f / columns;
        for (int i = 0; i < balls.Length; i++)
            well.Picture(balls[i], 14 + i % columns * room, 8 + i / columns * 63, room + 1, room + 1);
        Contents.Text("Play with a different one every day!", 84, 684, 472, 32, 20).Color = Tone.SecondText;

        void Put((float X, float Y, float Size, float Angle)[] places, string[] balls)
        {
            foreach (var ((x, y, size, angle), ball) in places.Zip(balls))
                Hero.Picture(ball, x - size / 2, y - size / 2, size, size).Owner.Rotation = angle;
        }
    }

    public static bool CanShowPopup() => IsOpen && !isSeen.Value && Opening.BallSkinBundle.IsReached;

    /// <summary>Whether the player still lacks some balls.</summary>
    public static bool IsOpen => !Wallet.Owns("allballskin") && !Root.Data.starQuest.IsClearAllQuest();

    public static Task<bool> Open(How how = How.ICON_TOUCH) => Open<BallSkinBundlePopup>(how);

    protected override void Fill(object? param)
    {
        Offer("newunlockballs", param);
        int locked = Root.Data.starQuest.quests.Count(ball => !ball.record.isGet);
        desc.Say(new("<color=#1d8900>UNLOCK {0} BALLS</color> FASTER!", locked));
        if (isSeen.Value) return;
        isSeen.Value = true;
        ConnectionStepLogHelper.SendUnlockBall();
    }

    public static int SalePercent
    {
        get
        {
            int value = Root.Data.starQuest.quests.Count(ball => ball.cost > 0 || ball.eventReward != "") * BallPrice + OthersPrice;
            return (value - BundlePrice) * 100 / value;
        }
    }

    protected override int GetSalePercent(ShopItem item) => SalePercent;

    protected override void ApplyPurchase() => Root.Data.starQuest.UnlockAll();

    protected override Task Deliver() => AllBallRewardPopup.Open();
}
