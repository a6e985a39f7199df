namespace Zephra;

public sealed class UserPurchaseDataConverter() : DataConverterBase<UserPurchaseData>(UserPurchaseData.Name)
{
    public override UserPurchaseData LoadFromClient() =>
        new() { purchased = PurchaseManager.GetBuyCount(), bought = [.. PurchaseManager.Bought] };

    protected override void SaveToClient(UserPurchaseData data)
    {
        PurchaseManager.SetBuyCount(data.purchased);
        PurchaseManager.Bought = [.. data.bought ?? []];
        // A save that has the purchase also gets the mark that the offer is over.
        foreach (var purchase in PurchaseManager.Bought)
            if (purchase is { IsTakenBack: false, Ends: { } ended }) Preferences.SetInt(ended, 1);
    }
}
