using System.Globalization;

namespace Zephra;

/// <summary>
/// The records by their names on the server: a converter's key, with a number behind it where the converter has several records.
/// </summary>
public static partial class MirraneHelper
{
    static readonly PerWorld<Dictionary<string, DataConverterBase>> converters = new(static () => new DataConverterBase[]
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

    /// <summary>From now on the converter's records are synced.</summary>
    public static void AddDataConverter(DataConverterBase converter) => dataConverters.Add(converter.Key, converter);

    static string NameOf(string key, int index) => index == DataConverterBase.NoIndex ? key : $"{key}@{index}";

    static (DataConverterBase Converter, int Index)? Find(string name)
    {
        string[] parts = name.Split('@');
        int index = DataConverterBase.NoIndex;
        bool isNumbered = parts.Length > 1 && int.TryParse(parts[1], NumberStyles.None, CultureInfo.InvariantCulture, out index);
        return dataConverters.TryGetValue(parts[0], out var converter) && (parts.Length == 1 || isNumbered) ? (converter, index) : null;
    }

    /// <summary>The names of all records that this computer has.</summary>
    static IEnumerable<string> Names =>
        from converter in dataConverters.Values
        from index in converter.GetAllClientDataIndices()
        select NameOf(converter.Key, index);

    static BaseUserData Load(string name)
    {
        var (converter, index) = Find(name)!.Value;
        return Named(converter.LoadFromClient(index), name, converter);
    }

    static BaseUserData Named(BaseUserData record, string name, DataConverterBase converter)
    {
        (record.Key, record.ConverterKey) = (name, converter.Key);
        return record;
    }

    static Dictionary<string, string> Serialize(SavedGame game) =>
        game.Records.ToDictionary(static record => record.Key, static record => record.Value.ToJsonStr());

    /// <summary>Records that can't be read, or aren't known here, are left out.</summary>
    static Dictionary<string, BaseUserData> Deserialize(IReadOnlyDictionary<string, string>? records)
    {
        var known = new Dictionary<string, BaseUserData>();
        foreach (var (name, json) in records ?? new Dictionary<string, string>())
            if (Find(name) is var (converter, _))
                Guard.Try(() =>
                {
                    if (converter.LoadFromJsonStr(json) is { } record) known.Add(name, Named(record, name, converter));
                }, $"reading the server's {name}");
        return known;
    }

    /// <summary>A record that can't be saved leaves the others alone.</summary>
    static void Save(IReadOnlyDictionary<string, BaseUserData> records)
    {
        foreach (var converter in dataConverters.Values)
            Guard.Try(() => converter.ClearDataBeforeSaveToClient(records), $"clearing {converter.Key}");
        foreach (var (name, record) in records)
            Guard.Try(() => Find(name)!.Value.Converter.SaveToClient(record), $"saving the server's {name}");
    }
}
