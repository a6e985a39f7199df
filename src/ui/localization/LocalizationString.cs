namespace Zephra;

/// <summary>Texts by language and key.</summary>
public sealed class LocalizationString
{
    sealed record StringInfo(string Key, string[] Values);

    readonly Dictionary<(DeviceLanguage Language, string Key), string> strings = [];

    /// <summary>In which there are texts.</summary>
    public IEnumerable<DeviceLanguage> Languages => strings.Keys.Select(static text => text.Language).Distinct();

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
