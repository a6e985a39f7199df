namespace Zephra;

public sealed class UserPurchaseDataConverter() : DataConverterBase<UserPurchaseData>("purchasedata")
{
    public override UserPurchaseData LoadFromClient() => new() { purchased = PurchaseManager.BuyCount };
    protected override void SaveToClient(UserPurchaseData data) => PurchaseManager.BuyCount = data.purchased;
}
