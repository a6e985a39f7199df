namespace Zephra;

/// <summary>Texts by language and key.</summary>
public sealed class LocalizationString
{
    sealed record StringInfo(string Key, string[] Values);

    /// <summary>Languages by the names that rows of texts have.</summary>
    static readonly Dictionary<string, DeviceLanguage> locales = new()
    {
        ["EN"] = DeviceLanguage.English, ["SE"] = DeviceLanguage.Swedish, ["DK"] = DeviceLanguage.Danish, ["NO"] = DeviceLanguage.Norwegian,
        ["DE"] = DeviceLanguage.German,
    };

    readonly Dictionary<(DeviceLanguage Language, string Key), string> strings = [];

    /// <summary>
    /// Adds a table: records of a key and its texts. The record "Language" comes first and names the language of each place. A text that is
    /// there already stays, an empty one isn't translated yet. A backslash and an n are a line break, too.
    /// </summary>
    public void LoadStringInfosFromJson(string json)
    {
        DeviceLanguage[] columns = [];
        foreach (var (key, values) in Json.Compact.Read<StringInfo[]>(json) ?? [])
        {
            if (key == "Language")
            {
                columns = [.. values.Select(name => Enum.TryParse(name, out DeviceLanguage language) ? language : DeviceLanguage.Unknown)];
                continue;
            }
            foreach (var (language, text) in columns.Zip(values))
                if (text != "" && !strings.TryAdd((language, key), text.Replace("\\n", "\n")))
                    Debugger.Error($"exception: stringKey: '[{language}, {key}]', it's there already, ");
        }
    }

    /// <summary>
    /// Adds a table of comma-separated rows: the first one has the keys, each other one the texts of the language that it begins with.
    /// </summary>
    public void LoadStringTable(Stream table)
    {
        using var rows = new CsvFileReader(table);
        string[] keys = [.. (rows.ReadRow() ?? []).Skip(1)];
        while (rows.ReadRow() is [var locale, .. var texts])
        {
            if (texts.Count != keys.Length) Debugger.Error($"Miss match Locale String Table : {keys.ElementAtOrDefault(texts.Count)}");
            var language = locales.GetValueOrDefault(locale, DeviceLanguage.Unknown);
            foreach (var (key, text) in keys.Zip(texts)) strings.TryAdd((language, key), text);
        }
    }

    /// <summary>The key itself where it has no text in this language.</summary>
    public bool TryGetString(DeviceLanguage language, string key, out string message)
    {
        bool isFound = strings.TryGetValue((language, key), out string? text);
        message = text ?? key;
        return isFound;
    }

    /// <summary>In English where there is no translation, else the key itself.</summary>
    public string GetString(DeviceLanguage language, string key)
    {
        if (TryGetString(language, key, out string message) || TryGetString(DeviceLanguage.English, key, out message)) return message;
        Debugger.Error($"LocalizationString Not Found: {key}");
        return key;
    }
}
