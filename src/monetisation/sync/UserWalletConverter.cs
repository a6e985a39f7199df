/*
 * Passes the wallet between Wallet and its save record as Wallet's own JSON text.
 */
namespace Zephra;

public sealed class UserWalletConverter() : DataConverterBase<UserWalletData>("walletdata")
{
    public override UserWalletData LoadFromClient() => new(Wallet.ToJson());
    /// <summary>
    /// UserWalletData has no parameterless constructor: it parses its counts from this text.
    /// </summary>
    public override UserWalletData LoadFromJsonStr(string json) => new(json);

    protected override void SaveToClient(UserWalletData data)
    {
        Wallet.LoadFromJson(data.ToJsonStr(), ignoreChangedEvent: true);
        Wallet.Save();
    }
}
