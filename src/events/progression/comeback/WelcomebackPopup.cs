/*
 * Shows and hands over the gift that WelcomeBackManager chooses. Fill grants it straight away, so
 * Claim gives nothing more: it only lets the rubies fly to the counter and closes the popup. The
 * button and the escape key both go through Claim.
 */
namespace Zephra;

/// <summary>Greets a player who was away for a week or more. The gifts belong to the player as soon as they're shown.</summary>
public sealed class WelcomebackPopup : BasePopupHandler
{
    const float Middle = 260, Apart = 66;

    readonly SceneObject gifts;
    readonly CoinBar coinBar;

    public WelcomebackPopup()
    {
        var body = Look.Popup(this);
        new Celebration(body, 320, 382, 1075).Show(true);
        coinBar = new(body.Counter("icon_ruby", 436, 32));
        body.Card(232, 676, "WELCOME BACK!", tone: Tone.Gold);
        body.Picture("img_welcomeback_popup", 120, 290, 400, 230);
        body.Text("We missed you!\nHere is a little gift.", 90, 522, 460, 64, 24);
        gifts = body.Put(new("gifts"), 0, 596, Canvas.Width, 128);
        body.MainButton("btnClaim", "CLAIM", 744, _ => Claim(withSound: true).Forget());
    }

    protected override bool IsDestroyAfterClose => true;

    public static Task Open() => Open<WelcomebackPopup>();

    protected override void Fill(object? param)
    {
        // The choice must come first: it depends on what the player owns now, and GetReward pays
        // out the counts that it stores.
        WelcomeBackManager.SetReward();
        WelcomeBackManager.GetReward();
        // The rubies have been granted already, so the counter leaves them out until Claim draws
        // them in.
        coinBar.InitWithout(WelcomeBackManager.CoinRewardCount);
        // Two gifts stand at 194 and 326, which leaves 12 between panels that are 120 wide; a
        // single one stays at 260.
        float apart = WelcomeBackManager.IsCoinReward && WelcomeBackManager.IsHammerReward ? Apart : 0;
        if (WelcomeBackManager.IsCoinReward) Show(WelcomeBackManager.CoinRewardCount, Middle - apart, "img_coin_shop_50", 108, 91);
        if (WelcomeBackManager.IsHammerReward) Show(WelcomeBackManager.HammerRewardCount, Middle + apart, "icon_hammer", 83, 83);
    }

    void Show(int count, float x, string sprite, float width, float height)
    {
        var gift = gifts.Panel("ui_well", x, 0, 120, 128);
        gift.Picture("fx_glow", 2, -8, 115, 115);
        gift.Picture(sprite, 60 - width / 2, 52.5f - height / 2, width, height);
        gift.Text("", 4, 90, 112, 34, 26).Text = $"x{count}";
    }

    public override void OnEscape() => Claim(withSound: false).Forget();

    async Task Claim(bool withSound)
    {
        if (!CanPress) return;
        if (withSound) KzSoundHelper.Play(ButtonSound);
        // The popup closes only after this effect; with a hammer alone it closes at once.
        if (WelcomeBackManager.IsCoinReward) await coinBar.DrawCoinWithEffect(gifts.WorldCenter);
        ClosePopup();
    }
}
