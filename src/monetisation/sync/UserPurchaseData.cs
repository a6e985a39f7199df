namespace Zephra;

public sealed class UserPurchaseData : BaseUserData
{
    public int purchased;
}
