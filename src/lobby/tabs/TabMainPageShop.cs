namespace Zephra;

/// <summary>The lobby's tab with the shop. Rubies that were bought fly to the lobby's own counter.</summary>
public sealed class TabMainPageShop : BaseTab
{
    /// <summary>The height of the tab bar, in canvas units.</summary>
    const float BarHeight = 110;

    readonly StoreRoot store;

    public TabMainPageShop(CoinBar coinBar) => store = new(Owner, coinBar, BarHeight);

    public override TabType TabType => CustomTabType.Shop;

    public override void OnWillLoad()
    {
        store.Init(isInLobby: true, How.ICON_TOUCH);
        base.OnWillLoad();
    }

    public override Task<bool> OnDidLoad()
    {
        ConnectionStepLogHelper.SendEnterShop();
        return base.OnDidLoad();
    }

    public override void Refresh() => store.SetItems();

    public override void UnInitialize()
    {
        store.ReleaseChanceInfoLogger();
        base.UnInitialize();
    }
}
