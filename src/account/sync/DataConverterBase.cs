namespace Zephra;

/// <summary>
/// Converts a part of the player's progress between the preferences and a record of the cloud save.
/// <see cref="UserPiggyBankDataConverter"/> is an example.
/// </summary>
public abstract class DataConverterBase<T>(string key) : DataConverterBase where T : BaseUserData
{
    public sealed override string Key => key;

    public abstract override T LoadFromClient();

    /// <summary>Writes the record to the preferences. There must be no await here, as all records are saved together.</summary>
    protected abstract void SaveToClient(T data);

    public sealed override void SaveToClient(BaseUserData data) => SaveToClient((T)data);

    public override T? LoadFromJsonStr(string json) => SimpleJsonConverter.Deserialize<T>(json);
}

public abstract class DataConverterBase
{
    /// <summary>The index of the record in converters that have only one.</summary>
    public const int NoIndex = -1;

    public abstract string Key { get; }

    /// <summary>Whether the data that the converter reads are loaded.</summary>
    public virtual bool IsReadyToSync => true;

    /// <summary>Returns the indices of the records, for converters that have several.</summary>
    public virtual IReadOnlyList<int> GetAllClientDataIndices() => [NoIndex];

    public abstract BaseUserData LoadFromClient();

    /// <summary>Returns the record with this index, for converters that have several.</summary>
    public virtual BaseUserData LoadFromClient(int index) => LoadFromClient();

    /// <summary>
    /// Called before the records of the cloud save are written to the preferences. Values that the cloud save lacks stay, unless the
    /// converter deletes them here.
    /// </summary>
    public virtual void ClearDataBeforeSaveToClient(IReadOnlyDictionary<string, BaseUserData> server) { }

    public abstract void SaveToClient(BaseUserData data);
    public abstract BaseUserData? LoadFromJsonStr(string json);

    public BaseUserData LoadFromClientWithSetAdditionalInfo(int index) => Named(LoadFromClient(index), index);

    public BaseUserData? LoadFromJsonStrWithSetAdditionalInfo(string json, int index) =>
        LoadFromJsonStr(json) is { } record ? Named(record, index) : null;

    BaseUserData Named(BaseUserData record, int index)
    {
        record.Key = index == NoIndex ? Key : $"{Key}@{index}";
        record.ConverterKey = Key;
        return record;
    }
}
