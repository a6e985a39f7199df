namespace Zephra;

public sealed class UserPurchaseDataConverter() : DataConverterBase<UserPurchaseData>(UserPurchaseData.Name)
{
    public override UserPurchaseData LoadFromClient() =>
        new() { purchased = PurchaseManager.GetBuyCount(), bought = [.. PurchaseManager.Bought] };

    protected override void SaveToClient(UserPurchaseData data)
    {
        PurchaseManager.SetBuyCount(data.purchased);
        PurchaseManager.Bought = [.. data.bought ?? []];
        // An offer that has ended with a purchase is over in this save, too.
        foreach (var purchase in PurchaseManager.Bought)
            if (purchase.Ends is { } ended) Preferences.SetInt(ended, 1);
    }
}
