namespace Zephra;

/// <summary>The shop as a popup above any other screen.</summary>
public sealed class StorePopup : BasePopupHandler
{
    const float BottomMargin = 14;

    readonly StoreRoot store;

    public StorePopup()
    {
        var body = Look.Popup(this);
        var coinBar = new CoinBar(body.Counter("icon_ruby", 436, 28));
        store = new(body, coinBar, BottomMargin);
        body.TileButton("btnClose", "ic_back", 14, 14, 74, 80, _ => Answer());
        coinBar.Owner.SiblingIndex = body.Children.Count - 1;
    }

    /// <summary>Opens the shop. Completes when the player has closed it, whether or not they have bought something.</summary>
    public static Task Open(bool lacksCoins = false) => Open<StorePopup>(lacksCoins ? "coin" : null);

    protected override void Fill(object? param)
    {
        ConnectionStepLogHelper.SendEnterShop();
        store.Init(PageManager.CurrentPage is MainPage, param is "coin" ? How.LACK_OF_COIN : How.ICON_TOUCH);
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        store.ReleaseChanceInfoLogger();
    }
}
