namespace Zephra;

public sealed class UserPurchaseDataConverter() : DataConverterBase<UserPurchaseData>(UserPurchaseData.Name)
{
    public override UserPurchaseData LoadFromClient() =>
        new() { purchased = PurchaseManager.GetBuyCount(), bought = [.. PurchaseManager.Bought] };

    protected override void SaveToClient(UserPurchaseData data)
    {
        PurchaseManager.SetBuyCount(data.purchased);
        PurchaseManager.Bought = [.. data.bought ?? []];
        // What a purchase has ended is over, also in a game that knew nothing of it.
        foreach (var purchase in PurchaseManager.Bought)
            if (purchase is { IsTakenBack: false, Ends: { } ended }) Preferences.SetInt(ended, 1);
    }
}
