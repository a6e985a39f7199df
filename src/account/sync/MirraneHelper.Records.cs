namespace Zephra;

/// <summary>The records of the cloud save by their names: a converter's key, followed by a number if it has several records.</summary>
public static partial class MirraneHelper
{
    static readonly PerRun<Dictionary<string, DataConverterBase>> converters = new(() => new DataConverterBase[]
    {
        new UserBallSkinDataConverter(),
        new UserGameDataConverter(),
        new UserPiggyBankDataConverter(),
        new UserPremiumPassDataConverter(),
        new UserPurchaseDataConverter(),
        new UserTeamDataConverter(),
        new UserWalletConverter(),
    }.ToDictionary(converter => converter.Key));

    static Dictionary<string, DataConverterBase> dataConverters => converters.Value;

    public static void AddDataConverter(DataConverterBase converter) => dataConverters.Add(converter.Key, converter);

    public static bool IsDataObjectReady => dataConverters.Values.All(converter => converter.IsReadyToSync);

    public static int GetAllDataKeyCounts() => dataConverters.Values.Sum(converter => converter.GetAllClientDataIndices().Count);

    /// <summary>Returns all records of this computer's save as they are now.</summary>
    public static Dictionary<string, BaseUserData> GetAllClientDataObjects() => (
        from converter in dataConverters.Values
        from index in converter.GetAllClientDataIndices()
        select converter.LoadFromClientWithSetAdditionalInfo(index)).ToDictionary(record => record.Key!);

    public static Dictionary<string, string> SerializeAllClientData() => Serialize(GetAllClientDataObjects());

    static Dictionary<string, string> Serialize(Dictionary<string, BaseUserData> records) =>
        records.ToDictionary(record => record.Key, record => record.Value.ToJsonStr());

    /// <summary>Reads records from JSON. Leaves out those that can't be read or that this version doesn't know.</summary>
    public static Dictionary<string, BaseUserData> DeserializeWithDataObjects(IReadOnlyDictionary<string, string> jsonDatas) =>
        jsonDatas.Select(data => ConvertJsonDataToDataObject(data.Key, data.Value)).OfType<BaseUserData>()
            .DistinctBy(record => record.Key).ToDictionary(record => record.Key!);

    public static BaseUserData? ConvertJsonDataToDataObject(string dataKey, string json)
    {
        string[] name = dataKey.Split('@');
        if (!dataConverters.TryGetValue(name[0], out var converter)) return null;
        BaseUserData? record = null;
        Guard.Try(() => record = converter.LoadFromJsonStrWithSetAdditionalInfo(json,
            name.Length == 1 ? DataConverterBase.NoIndex : int.Parse(name[1])), $"reading the server's {dataKey}");
        return record;
    }

    /// <summary>Writes the records to the preferences. If one can't be written, the others are written all the same.</summary>
    public static void SaveToClient(IReadOnlyDictionary<string, BaseUserData> dataObjects)
    {
        foreach (var converter in dataConverters.Values)
            Guard.Try(() => converter.ClearDataBeforeSaveToClient(dataObjects), $"clearing {converter.Key}");
        foreach (var (name, record) in dataObjects)
            Guard.Try(() => dataConverters[name.Split('@')[0]].SaveToClient(record), $"saving the server's {name}");
    }
}
