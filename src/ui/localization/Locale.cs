namespace Zephra;

public enum LocaleType { EN, SE, DK, NO, DE }

/// <summary>
/// Texts in the operating system's language, from CSV tables: the first row has the keys, each further one the texts of the locale with
/// which it begins.
/// </summary>
public static class Locale
{
    static readonly Dictionary<string, string> stringTable = [];

    static Locale()
    {
        LoadStringTable("platformCommonText");
        LoadStringTable("StringTable");
    }

    public static LocaleType current => DeviceLanguages.OfSystem switch
    {
        DeviceLanguage.Swedish => LocaleType.SE,
        DeviceLanguage.Danish => LocaleType.DK,
        DeviceLanguage.Norwegian => LocaleType.NO,
        DeviceLanguage.German => LocaleType.DE,
        _ => LocaleType.EN,
    };

    public static string name => $"{current}";

    /// <summary>Loads a table. Returns false if there's no such resource.</summary>
    public static bool LoadStringTable(string resName)
    {
        if (Resources.Bytes($"{resName}.csv") is { } table)
        {
            LoadStringTable(new MemoryStream(table));
            return true;
        }
        Debugger.Warning($"stringTable [{resName}] not found");
        return false;
    }

    /// <summary>Reads the row of the operating system's locale, or the last row if it has none.</summary>
    internal static void LoadStringTable(Stream table)
    {
        using var rows = new CsvFileReader(table);
        List<string> keys = rows.ReadRow() ?? [], texts = keys;
        while (rows.ReadRow() is { } row)
        {
            texts = row;
            if (row[0] == name) break;
        }
        foreach (var (key, text) in keys.Zip(texts).Skip(1)) stringTable.TryAdd(key, text);
        if (texts.Count != keys.Count) Debugger.Error($"Miss match Locale String Table : {keys.ElementAtOrDefault(texts.Count)}");
    }

    /// <summary>Returns the key if it has no text.</summary>
    public static string GetString(string key) => stringTable.GetValueOrDefault(key, key);
}
