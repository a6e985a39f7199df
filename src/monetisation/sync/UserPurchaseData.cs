namespace Zephra;

public sealed class UserPurchaseData : BaseUserData
{
    internal const string Name = "purchasedata";

    [Compared] public int purchased;

    public List<Purchase>? bought;

    internal override void Add(Purchase other)
    {
        if (!other.IsTakenBack) purchased++;
        bought = [.. bought ?? [], other];
    }
}
