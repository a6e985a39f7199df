namespace Zephra;

/// <summary>A set of tables, read in the player's language.</summary>
public class BaseLocalizationManager
{
    static readonly Kept<DeviceLanguage?> chosenLanguage = new("QARTHMODULE_LOCALIZATION_LANGUAGE") { StaysHere = true };

    readonly LocalizationString localizationString = new();
    DeviceLanguage currentLanguage = chosenLanguage.Value ?? DeviceLanguages.OfSystem;

    public BaseLocalizationManager(params IEnumerable<string> tables)
    {
        foreach (string table in tables) Guard.Try(() => Load(table), table);
    }

    void Load(string table)
    {
        if (table.EndsWith(".csv")) localizationString.LoadStringTable(new MemoryStream(Resources.Bytes(table) ?? []));
        else if (Resources.Text(table) is { } json) localizationString.LoadStringInfosFromJson(json);
    }

    public event Action<DeviceLanguage>? OnChangeLanguage;

    public DeviceLanguage GetLanguage() => currentLanguage;
    public string GetString(string key) => localizationString.GetString(currentLanguage, key);
    public bool TryGetString(string key, out string message) => localizationString.TryGetString(currentLanguage, key, out message);

    /// <summary>Stays chosen in later runs.</summary>
    public void ChangeLanguage(DeviceLanguage newLanguage)
    {
        if (newLanguage == currentLanguage) return;
        currentLanguage = newLanguage;
        chosenLanguage.Value = newLanguage;
        OnChangeLanguage.Call(newLanguage);
    }
}
