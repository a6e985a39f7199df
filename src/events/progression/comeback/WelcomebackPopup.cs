namespace Zephra;

/// <summary>Greets a player who was away for long. The gifts are his as soon as he sees them.</summary>
public sealed class WelcomebackPopup : BasePopupHandler
{
    const float Middle = 260, Apart = 66;

    readonly SceneObject gifts;
    readonly CoinBar coinBar;
    (string Id, int Count)[] reward = [];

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

    public static Task Open() => Open<WelcomebackPopup>(popup => popup.Greet());

    void Greet()
    {
        WelcomeBackManager.GetReward(reward = WelcomeBackManager.Reward);
        coinBar.InitWithout(Coins);
        for (int i = 0; i < reward.Length; i++)
        {
            bool isCoin = reward[i].Id == "coin";
            float x = Middle + (reward.Length == 1 ? 0 : i == 0 ? -Apart : Apart);
            var gift = gifts.Panel("ui_well", x, 0, 120, 128);
            gift.Picture("fx_glow", 2, -8, 115, 115);
            if (isCoin) gift.Picture("img_coin_shop_50", 6, 7, 108, 91);
            else gift.Picture("icon_hammer", 19, 11, 83, 83);
            gift.Text("", 4, 90, 112, 34, 26).Text = $"x{reward[i].Count}";
        }
    }

    int Coins => reward.Where(gift => gift.Id == "coin").Sum(gift => gift.Count);

    public override void OnEscape() => Claim(withSound: false).Forget();

    async Task Claim(bool withSound)
    {
        if (!CanPress) return;
        if (withSound) KzSoundHelper.Play("btn");
        if (Coins > 0) await coinBar.DrawCoinWithEffect(gifts.WorldCenter);
        ClosePopup();
    }
}
