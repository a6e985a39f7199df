namespace Zephra;

public sealed class UserPurchaseData : BaseUserData
{
    [Compared] public int purchased;
}
