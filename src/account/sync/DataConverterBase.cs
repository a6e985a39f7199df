namespace Zephra;

/// <summary>Takes a part of the player's progress to the server and back: see <see cref="UserPiggyBankDataConverter"/>.</summary>
public abstract class DataConverterBase<T>(string key) : DataConverterBase where T : BaseUserData
{
    public sealed override string Key => key;

    public abstract override T LoadFromClient();

    /// <summary>Everything is saved as one, so wait for nothing here.</summary>
    protected abstract void SaveToClient(T data);

    public sealed override void SaveToClient(BaseUserData data) => SaveToClient((T)data);

    public override T? LoadFromJsonStr(string json) => SimpleJsonConverter.Deserialize<T>(json);
}

public abstract class DataConverterBase
{
    /// <summary>The number of a converter's only record.</summary>
    public const int NoIndex = -1;

    public abstract string Key { get; }

    /// <summary>Whether what the converter reads is loaded.</summary>
    public virtual bool IsReadyToSync => true;

    /// <summary>The numbers of its records, where it has several.</summary>
    public virtual IReadOnlyList<int> GetAllClientDataIndices() => [NoIndex];

    public abstract BaseUserData LoadFromClient();

    /// <summary>A converter with several records gives the one of that number.</summary>
    public virtual BaseUserData LoadFromClient(int index) => LoadFromClient();

    /// <summary>All that the server has is about to be saved here. What it doesn't mention stays, unless it's cleared now.</summary>
    public virtual void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, BaseUserData> server) { }

    public abstract void SaveToClient(BaseUserData data);
    public abstract BaseUserData? LoadFromJsonStr(string json);

    public BaseUserData LoadFromClientWithSetAdditionalInfo(int index) => Named(LoadFromClient(index), index);

    public BaseUserData? LoadFromJsonStrWithSetAdditionalInfo(string json, int index) =>
        LoadFromJsonStr(json) is { } record ? Named(record, index) : null;

    BaseUserData Named(BaseUserData record, int index)
    {
        (record.Key, record.ConverterKey) = (index == NoIndex ? Key : $"{Key}@{index}", Key);
        return record;
    }
}
