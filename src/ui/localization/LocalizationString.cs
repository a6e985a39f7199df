namespace Zephra;

/// <summary>Texts by language and key.</summary>
public sealed class LocalizationString
{
    sealed record StringInfo(string Key, string[] Values);

    readonly Dictionary<(DeviceLanguage Language, string Key), string> strings = [];

    /// <summary>The languages that have texts.</summary>
    public IEnumerable<DeviceLanguage> Languages => strings.Keys.Select(text => text.Language).Distinct();

    /// <summary>
    /// Adds a table: a list of records, each with a key and its texts. The first record, "Language", names the languages of the texts.
    /// Existing texts stay. An empty text counts as not translated yet. "\n" is a line break.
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

    /// <summary>Finds a text in this language only. If there's none, returns false, and the message is the key.</summary>
    public bool TryGetString(DeviceLanguage language, string key, out string message)
    {
        bool isFound = strings.TryGetValue((language, key), out string? text);
        message = text ?? key;
        return isFound;
    }

    /// <summary>Returns the text for a key: in this language, else in English, else the key itself.</summary>
    public string GetString(DeviceLanguage language, string key)
    {
        if (TryGetString(language, key, out string message) || TryGetString(DeviceLanguage.English, key, out message)) return message;
        Debugger.Error($"LocalizationString Not Found: {key}");
        return key;
    }
}
