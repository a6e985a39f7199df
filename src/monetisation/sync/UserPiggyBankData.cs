namespace Zephra;

public sealed class UserPiggyBankData : BaseUserData
{
    public int coin;
}
