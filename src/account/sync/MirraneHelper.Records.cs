namespace Zephra;

/// <summary>The records of the cloud save by their names: a converter's key, followed by a number if it has several records.</summary>
public static partial class MirraneHelper
{
    static readonly PerRun<Dictionary<string, DataConverterBase>> converters = new(static () => new DataConverterBase[]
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

    public static bool IsDataObjectReady => dataConverters.Values.All(static converter => converter.IsReadyToSync);

    public static int GetAllDataKeyCounts() => dataConverters.Values.Sum(static converter => converter.GetAllClientDataIndices().Count);

    /// <summary>All records of this computer's save as they are now.</summary>
    public static Dictionary<string, BaseUserData> GetAllClientDataObjects() => (
        from converter in dataConverters.Values
        from index in converter.GetAllClientDataIndices()
        select converter.LoadFromClientWithSetAdditionalInfo(index)).ToDictionary(static record => record.Key!);

    public static Dictionary<string, string> SerializeAllClientData() => Serialize(GetAllClientDataObjects());

    static Dictionary<string, string> Serialize(Dictionary<string, BaseUserData> records) =>
        records.ToDictionary(static record => record.Key, static record => record.Value.ToJsonStr());

    /// <summary>Converts the records of a cloud save. Those that can't be read, or that this version doesn't know, are left out.</summary>
    public static Dictionary<string, BaseUserData> DeserializeWithDataObjects(IReadOnlyDictionary<string, string> jsonDatas) =>
        jsonDatas.Select(static data => ConvertJsonDataToDataObject(data.Key, data.Value)).OfType<BaseUserData>()
            .DistinctBy(static record => record.Key).ToDictionary(static record => record.Key!);

    public static BaseUserData? ConvertJsonDataToDataObject(string dataKey, string json)
    {
        string[] name = dataKey.Split('@');
        if (!dataConverters.TryGetValue(name[0], out var converter)) return null;
        BaseUserData? record = null;
        Guard.Try(() => record = converter.LoadFromJsonStrWithSetAdditionalInfo(json,
            name.Length == 1 ? DataConverterBase.NoIndex : int.Parse(name[1])), $"reading the server's {dataKey}");
        return record;
    }

    /// <summary>Writes records of the cloud save to the preferences. If one can't be written, the others still are.</summary>
    public static void SaveToClient(IReadOnlyDictionary<string, BaseUserData> dataObjects)
    {
        foreach (var converter in dataConverters.Values)
            Guard.Try(() => converter.ClearDataBeforeSaveToClient(dataObjects), $"clearing {converter.Key}");
        foreach (var (name, record) in dataObjects)
            Guard.Try(() => dataConverters[name.Split('@')[0]].SaveToClient(record), $"saving the server's {name}");
    }
}
