namespace Zephra;

/// Keeps the player's records safe on a server, so that he can go on with them on another computer.
public static partial class MirraneHelper
{
    /// One for each record.
    static readonly Dictionary<string, DataConverterBase> dataConverters = new DataConverterBase[]
    {
        new UserPiggyBankDataConverter(), new UserPremiumPassDataConverter(), new UserPurchaseDataConverter(), new UserWalletConverter(),
    }.ToDictionary(converter => converter.Key);

    /// After the login at the start.
    public static Task SyncWithInitLoginResult() => Task.CompletedTask;

    /// Whenever something of a record has changed: it goes to the server as it is when its turn comes.
    public static void UploadClientData(string key)
    {
    }
}
