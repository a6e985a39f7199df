/*
 * Carries the piggy bank's coin count as one comparable save record.
 */
namespace Zephra;

public sealed class UserPiggyBankData : BaseUserData
{
    [Compared] public int coin;
}
