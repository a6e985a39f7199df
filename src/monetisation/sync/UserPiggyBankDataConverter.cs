/*
 * Moves the coin count between PiggyBankManager and the save record, reading the stored value and
 * writing through SetCoin.
 */
namespace Zephra;

public sealed class UserPiggyBankDataConverter() : DataConverterBase<UserPiggyBankData>("piggybankdata")
{
    public override UserPiggyBankData LoadFromClient() => new() { coin = PiggyBankManager.coins.Value };
    protected override void SaveToClient(UserPiggyBankData data) => PiggyBankManager.SetCoin(data.coin);
}
