/*
 * Serves two uses with one layout: browsing the collection with arrows, and the offer of a ball
 * before a level. Fill sets currentQuest and isTrial; ShowBall then works out from these and from
 * BallSkins which buttons and wells are visible. Use, Buy, Try and Step change the ball or its
 * state and call ShowBall again, so a new control needs its rule there. The video offer is exposed
 * in Fill and ended when the popup is about to leave.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>Shows one ball up close: how it flies and what it costs. The player can try it in return for a video.</summary>
public sealed class BallInfoPopup : BasePopupHandler
{
    const string Trial = "trial_19", TrialBall = "Smile ball";
    const int Sizes = 3;

    /// <summary>The index of the level before which the player is offered a ball to try.</summary>
    const int TrialLevel = 18;

    /// <summary>
    /// Set as soon as the offer opens, so closing it without watching the video uses it up as well.
    /// </summary>
    internal static readonly Kept<bool> hadTrial = new("Trial_19");

    readonly Label title, stars, cost, smallCost, textStar;
    readonly BallPreview preview;
    readonly Button btnUse, btnBuy, btnTry, btnTryLarge, btnBuySmall, btnPlay;
    readonly SceneObject starWell, eventWell, btnLeft, btnRight;
    readonly Picture[] ballSize;
    readonly CoinBar coinBar;
    readonly VideoOffer offer = new("BallSkinTrialButton");
    /// <summary>
    /// Stays empty when the popup is opened as a trial. Step would fail on an empty list, which is
    /// why ShowBall hides the arrows then.
    /// </summary>
    IReadOnlyList<StarQuestInfo> questOrderList = [];
    StarQuestInfo currentQuest = BallSkins.Plain;
    bool isTrial;

    public BallInfoPopup()
    {
        var body = Look.Popup(this, _ => Answer());
        textStar = body.Counter("img_star_on", 36, 32, 164);
        coinBar = new(body.Counter("icon_ruby", 436, 32));
        title = body.Card(218, 596, "");
        body.CloseButton(218, _ => Answer());
        preview = new(body, 96, 284);
        btnLeft = body.TileButton("btnLeft", "ic_back", 24, 406, 68, 74, _ => Step(-1)).Owner;
        btnRight = body.TileButton("btnRight", "ic_next", 548, 406, 68, 74, _ => Step(1)).Owner;
        body.Text("Size", 96, 606, 210, 32, 22, align: 1).Color = Tone.SecondText;
        // One dot per size step, 26 units apart: at 319.5, 345.5 and 371.5.
        ballSize = [.. Enumerable.Range(0, Sizes).Select(i => body.Picture("ui_dot_on", 319.5f + 26 * i, 611.5f, 21, 21))];
        btnUse = body.MainButton("btnUse", "USE", 646, _ => Press(Use));
        btnBuy = body.MainButton("btnBuy", "", 646, _ => Press(Buy));
        cost = Price(btnBuy, "BUY", 24, 45, 196, 28);
        btnTryLarge = body.VideoButton("btnTryLarge", "TRY IT", 146, 646, 348, 120, 45, _ => Press(Try), Tone.Leaf);
        btnTry = body.VideoButton("btnTry", "TRY IT", 166, 840, 308, 84, 29, _ => Press(Try));
        btnBuySmall = body.Button("btnBuySmall", "", 166, 840, 308, 84, 29, Tone.Azure, _ => Press(Buy));
        smallCost = Price(btnBuySmall, "BUY", 16, 29, 156, 12);
        btnPlay = body.Button("btnPlay", "PLAY", 166, 840, 308, 84, 29, Tone.Leaf, _ => Answer());
        starWell = body.Panel("ui_well", 96, 654, 448, 104);
        starWell.Picture("img_star_on", 31, 10, 82, 82);
        stars = starWell.Text("", 120, 22, 100, 60, 45, align: 0);
        stars.Color = Tone.Gold.Deep;
        starWell.Text("Collect stars\nto get it", 226, 18, 196, 68, 22).Color = Tone.SecondText;
        eventWell = body.Panel("ui_well", 96, 654, 448, 104);
        eventWell.Text("You can win it in an event", 20, 18, 408, 68, 26);
    }

    /// <summary>
    /// Puts a word and a pill with the ruby price on a button, and returns the pill's label so that
    /// ShowBall can set the number. The word gets the room left of the pill less a gap of 8: for
    /// the large button 196 - 24 - 8 = 164. The word's size also picks its tone, Leaf above 40 and
    /// Azure below.
    /// </summary>
    static Label Price(Button button, string word, float x, float size, float pillX, float pillY)
    {
        button.CostsSomething = true;
        button.Owner.Text(word, x, 0, pillX - x - 8, button.Owner.Height - 14, size, size > 40 ? Tone.Leaf : Tone.Azure);
        var pill = button.Owner.Panel("ui_pill", pillX, pillY, 116, 50);
        pill.Picture("icon_ruby", 8, 8, 34, 34);
        return pill.Text("", 42, 0, 68, 48, 26, Tone.Ink);
    }

    /// <summary>Shows one ball of the collection. The arrows lead to the balls beside it.</summary>
    public static Task Open(StarQuestInfo ball, IReadOnlyList<StarQuestInfo> all) => Open<BallInfoPopup>((ball, all));

    /// <summary>
    /// Whether to offer a ball to try before this level: once, and only if there's a ball for rubies that the player hasn't got.
    /// </summary>
    public static bool IsTrialDue(LevelData level) => level.index == TrialLevel && !hadTrial.Value && !Root.Data.starQuest.HasAllRubyBall();

    /// <summary>Offers a ball to try before a level.</summary>
    public static Task OpenTrial() => Open<BallInfoPopup>(Trial);

    /// <summary>
    /// The parameter is the trial's marker, a list of two items, or the tuple that Open passes,
    /// which the last branch unpacks.
    /// </summary>
    protected override void Fill(object? param)
    {
        isTrial = param is Trial;
        if (isTrial)
        {
            hadTrial.Value = true;
            currentQuest = ChooseTrial(Root.Data.starQuest);
        }
        else if (param is IReadOnlyList<object> and [StarQuestInfo ball, IReadOnlyList<StarQuestInfo> all])
            (currentQuest, questOrderList) = (ball, all);
        else (currentQuest, questOrderList) = Needed<(StarQuestInfo, IReadOnlyList<StarQuestInfo>)>(param);
        textStar.SetNumber(Director.totalStarCount);
        if (AdManager.IsPossibleToShowVideo()) offer.Expose("ball", nameof(COFFREY_WHERE.iap_ballinfo), how: How.ICON_TOUCH);
        ShowBall();
    }

    /// <summary>
    /// Prefers the ball named by TrialBall. If the player has it, the first ball with a ruby price
    /// that they lack is taken; if there's none, it's the named ball after all. IsTrialDue rules
    /// that last case out before the offer opens.
    /// </summary>
    static StarQuestInfo ChooseTrial(StarQuestData quests)
    {
        var smile = quests.FindBallByName(TrialBall)!;
        return smile.record.isGet ? quests.quests.Find(ball => ball.cost > 0 && !ball.record.isGet) ?? smile : smile;
    }

    void ShowBall()
    {
        var ball = currentQuest;
        // A ball in use that the player doesn't own can only be on trial, so isTried needs no flag
        // of its own.
        bool isOwned = BallSkins.Owns(ball), isUsed = BallSkins.InUse == ball.spriteName, isTried = isUsed && !isOwned;
        bool canBuy = !isOwned && ball.cost > 0, isEvent = !isOwned && ball.eventReward != "";
        var name = new Phrase(ball.ballName);
        title.Say(isTrial ? new("TRY {0} ON!", name) : name);
        preview.Show(ball);
        for (int i = 0; i < Sizes; i++)
        {
            bool isOn = i < ball.ballSize;
            (ballSize[i].Name, ballSize[i].Color) = (isOn ? "ui_dot_on" : "ui_dot_off", SKColors.White.WithAlpha((byte)(isOn ? 255 : 115)));
        }
        btnLeft.Active = btnRight.Active = !isTrial;
        // USE, BUY and the large TRY IT share one place, and their conditions exclude each other.
        // A tried ball shows the first one, disabled, as USING NOW.
        btnUse.Owner.Active = isOwned || isTried;
        btnUse.Caption.Say(new(isUsed ? "USING NOW" : "USE"));
        btnUse.Interactable = !isUsed;
        btnBuy.Owner.Active = canBuy && !isTrial && !isTried;
        btnTryLarge.Owner.Active = canBuy && isTrial && !isTried;
        // Differs in the two uses. In a trial, the small BUY stands below the large TRY IT until
        // the ball is tried, and then PLAY takes its place. While browsing it's the other way
        // round: it appears only once the ball is tried, because the large BUY has given way to
        // USING NOW.
        btnBuySmall.Owner.Active = canBuy && isTrial != isTried;
        btnPlay.Owner.Active = isTrial && isUsed;
        btnTry.Owner.Active = !isOwned && !isTried && !isTrial;
        starWell.Active = !isOwned && !isTried && ball.starCount > 0;
        eventWell.Active = isEvent && !isTried;
        stars.SetNumber(ball.starCount);
        cost.SetNumber(ball.cost);
        smallCost.SetNumber(ball.cost);
    }

    void Step(int by)
    {
        KzSoundHelper.Play(ButtonSound);
        int now = questOrderList.ToList().IndexOf(currentQuest);
        // Stops at both ends instead of going round: with 5 balls, a step of 1 from index 4 stays
        // at 4.
        currentQuest = questOrderList[Math.Clamp(now + by, 0, questOrderList.Count - 1)];
        // The buttons are for another ball from now on. They're hidden and shown again, so that they don't take a click that was meant for
        // the last ball.
        foreach (var button in (Button[])[btnUse, btnBuy, btnBuySmall, btnTry]) button.Owner.Active = false;
        ShowBall();
    }

    void Use()
    {
        BallSkins.Use(currentQuest);
        ShowBall();
    }

    /// <summary>
    /// A purchase opens the reward popup, whose answer decides whether the ball is put to use at
    /// once. If the purchase fails and the ball still isn't owned, the store opens. Either way the
    /// ruby count and the buttons are refreshed afterwards, as both may have changed.
    /// </summary>
    async Task Buy()
    {
        if (BallSkins.Buy(currentQuest))
        {
            if (await StarQuestRewardPopup.Open(currentQuest)) BallSkins.Use(currentQuest);
        }
        else if (!currentQuest.record.isGet) await StorePopup.Open(lacksCoins: true);
        coinBar.Init();
        ShowBall();
    }

    async Task Try()
    {
        // Without a result nothing has changed, so the popup stays as it is. With one, only a
        // video watched to its end puts the ball on trial, but the offer is followed up in either
        // case.
        if (await offer.Watch("ball") is not { } result) return;
        if (result == Video.Result.COMPLETE_SHOW) BallSkins.Try(currentQuest);
        offer.Follow(nameof(COFFREY_WHERE.booster), How.ICON_TOUCH, isRepeat: true); // the popup can offer other balls, too
        ShowBall();
    }

    public override void OnWillLeave()
    {
        offer.End();
        base.OnWillLeave();
    }

    /// <summary>
    /// The preview runs on while the popup is leaving, and stops only once it's gone.
    /// </summary>
    public override void OnDidLeave() => preview.Stop();
}
