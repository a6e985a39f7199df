namespace Zephra;

public sealed class UserPurchaseData : BaseUserData
{
    internal const string Name = "purchasedata";

    /// <summary>The number of purchases.</summary>
    [Compared] public int purchased;

    /// <summary>All purchases, the latest one last. Null in old saves, which have only the number.</summary>
    public List<Purchase>? bought;

    internal override void Add(Purchase other)
    {
        purchased++;
        bought = [.. bought ?? [], other];
    }
}
