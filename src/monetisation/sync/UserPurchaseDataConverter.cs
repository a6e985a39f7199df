namespace Zephra;

public sealed class UserPurchaseDataConverter() : DataConverterBase<UserPurchaseData>(UserPurchaseData.Name)
{
    public override UserPurchaseData LoadFromClient() =>
        new() { purchased = PurchaseManager.GetBuyCount(), bought = [.. PurchaseManager.Bought] };

    protected override void SaveToClient(UserPurchaseData data)
    {
        PurchaseManager.SetBuyCount(data.purchased);
        PurchaseManager.Bought = [.. data.bought ?? []];
        // The pass's own record knows only the present season.
        foreach (var pass in PurchaseManager.Bought.Where(static bought => bought is { Season: > 0, IsTakenBack: false }))
            SeasonInfoManager.GetSeasonInfo(pass.Season)?.IsPremium = true;
    }
}
