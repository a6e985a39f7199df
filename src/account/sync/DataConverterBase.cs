namespace Zephra;

/// Takes a part of the player's progress to the server and back, as a record of its own:
///
///     sealed class UserPurchaseData : BaseUserData
///     {
///         [Compared] public int purchased;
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
    /// Of a converter's only record.
    public const int NoIndex = -1;

    public abstract string Key { get; }

    /// Whether what the converter reads is loaded.
    public virtual bool IsReadyToSync => true;

    /// The numbers of its records, where it has several.
    public virtual IReadOnlyList<int> GetAllClientDataIndices() => [NoIndex];

    public abstract BaseUserData LoadFromClient();

    /// A converter with several records gives the one of that number.
    public virtual BaseUserData LoadFromClient(int index) => LoadFromClient();

    /// All that the server has is about to be saved here. What it doesn't mention stays, unless it's cleared now.
    public virtual void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, BaseUserData> server) { }

    public abstract void SaveToClient(BaseUserData data);
    public abstract BaseUserData? LoadFromJsonStr(string json);
}
