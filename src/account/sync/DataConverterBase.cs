namespace Zephra;

/// Takes a part of the player's progress to the server and back, as a record of its own:
///
///     sealed class UserPurchaseData : BaseUserData
///     {
///         public int purchased;
///     }
///
///     sealed class UserPurchaseDataConverter() : DataConverterBase<UserPurchaseData>("purchasedata")
///     {
///         public override UserPurchaseData LoadFromClient() => new() { purchased = PurchaseManager.BuyCount };
///         protected override void SaveToClient(UserPurchaseData data) => PurchaseManager.BuyCount = data.purchased;
///     }
///
/// Its line stands in MirraneHelper. Whenever the progress changes, the feature calls MirraneHelper.UploadClientData("purchasedata").
public abstract class DataConverterBase<T>(string key) : DataConverterBase where T : BaseUserData
{
    public sealed override string Key => key;

    public abstract override T LoadFromClient();

    /// Writes a record into what the game has in memory and what it saves. Everything is saved as one, so wait for nothing here.
    protected abstract void SaveToClient(T data);

    public sealed override void SaveToClient(BaseUserData data) => SaveToClient((T)data);

    public override T? LoadFromJsonStr(string json) => SimpleJsonConverter.Deserialize<T>(json);
}

/// A converter of any record.
public abstract class DataConverterBase
{
    public abstract string Key { get; }

    /// What it reads is loaded.
    public virtual bool IsReadyToSync => true;

    public abstract BaseUserData LoadFromClient();
    public abstract void SaveToClient(BaseUserData data);
    public abstract BaseUserData? LoadFromJsonStr(string json);
}
