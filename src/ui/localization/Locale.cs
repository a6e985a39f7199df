namespace Zephra;

public enum LocaleType { EN, SE, DK, NO, DE }

/// <summary>
/// Texts in the operating system's language, from CSV tables. The first row of a table has the keys. Each other row has the texts of one
/// locale, whose name comes first.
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

    /// <summary>Adds the texts of a table. Returns false if there's no such table.</summary>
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

    /// <summary>Adds the texts in the row of the operating system's locale. If there's no such row, adds those in the last row.</summary>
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

    /// <summary>Returns the text with this key, or the key itself if there's none.</summary>
    public static string GetString(string key) => stringTable.GetValueOrDefault(key, key);
}
