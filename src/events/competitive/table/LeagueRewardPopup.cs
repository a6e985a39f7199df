using SkiaSharp;

namespace Zephra;

/// <summary>Shows a league's reward. Whichever way the player leaves, the reward's rubies fly to their counter first.</summary>
public sealed class LeagueRewardPopup : BasePopupHandler
{
    const float StandTop = 604;

    readonly Picture emblem, imageIcon;
    readonly Label textCount;
    readonly CoinBar coinBar;
    readonly Celebration celebration;
    readonly SceneObject btnClaim;
    string shopId = "";
    bool isGetReward;

    public LeagueRewardPopup()
    {
        var body = Look.Popup(this);
        body.Picture("fx_glow", 0, 150, 640, 640).Color = SKColors.White.WithAlpha(128);
        celebration = new Celebration(body, 320, 470, 1331, confetti: 40)
            .Sparks((190, 420, 32), (452, 400, 38), (476, 540, 26), (170, 548, 26));
        emblem = body.Picture(LeagueLook.Star.Crest, 0, 0, 0, 0);
        var title = body.Text("LEAGUE REWARD!", 40, 254, 560, 60, 46, Tone.Gold);
        title.Color = Tone.Gold.Base;
        body.Picture("img_prize_stand", 104, 581, 432, 168);
        imageIcon = body.Picture("img_4rubies_starleague", 0, 0, 0, 0);
        textCount = body.Text("", 220, 642, 200, 70, 56, Tone.Violet);
        coinBar = new(body.Counter("icon_ruby", 436, 32));
        btnClaim = body.LoneButton("btnClaim", "CLAIM", 848, _ => OnClickClaim());
    }

    protected override bool IsDestroyAfterClose => true;
    protected override string EnterSound => "reward";

    public static Task Open(LeagueLook league, string shopId, int count) => Open<LeagueRewardPopup>((league, shopId, count));

    /// <summary>
    /// Shows a reward. The parameter has the league, the item's id and the number. It may also be a list with the id, the number and a name
    /// in COFFREY_WHERE: then the player hasn't got the reward yet, and gets it now.
    /// </summary>
    protected override void Fill(object? param)
    {
        if (param is object[] and [string id, int count, string where])
        {
            Goods.Grant(id, count, where, where, willFly: true);
            param = (where == nameof(COFFREY_WHERE.event_goldencup) ? LeagueLook.Cup : LeagueLook.Star, id, count);
        }
        var (league, shopId, number) = Needed<(LeagueLook, string, int)>(param);
        Show(league, shopId, number);
    }

    void Show(LeagueLook league, string id, int count)
    {
        shopId = id;
        isGetReward = false;
        emblem.Name = league.Crest;
        emblem.Stand(261, 190);
        imageIcon.Name = id switch
        {
            "coin" => "img_4rubies_starleague",
            "hammer" => "img_reward_hammer",
            _ => new RewardInfo(id, count).Picture,
        };
        imageIcon.Stand(StandTop, 176);
        textCount.SetNumber(count);
        coinBar.InitWithout(id == "coin" ? count : 0);
        celebration.Show(true);
    }

    public override void OnEscape() => OnClickClaim();

    void OnClickClaim()
    {
        if (isGetReward || !CanPress) return;
        isGetReward = true;
        KzSoundHelper.Play(ButtonSound);
        Leave().Forget();
    }

    async Task Leave()
    {
        btnClaim.Active = false;
        if (shopId == "coin")
        {
            imageIcon.Owner.Active = false;
            await coinBar.DrawCoinWithEffect(imageIcon.Owner.WorldCenter);
        }
        ClosePopup();
    }
}
