namespace Zephra;

public sealed class TabMainPageShop() : ClosedTab("SHOP", "The shop isn't open yet.")
{
    public override TabType TabType => CustomTabType.Shop;
}
