/*
 * Merges the given tables into one store when constructed, then answers lookups from it in the
 * current language. ChangeLanguage switches that language and calls the listeners, which read
 * their texts anew through the manager.
 */
namespace Zephra;

/// <summary>Finds texts in the player's language, from one or more tables.</summary>
public class BaseLocalizationManager
{
    /// <summary>
    /// Null until a language is chosen; until then, the system's language applies.
    /// </summary>
    static readonly Kept<DeviceLanguage?> chosenLanguage = new("QARTHMODULE_LOCALIZATION_LANGUAGE") { StaysHere = true };

    readonly LocalizationString localizationString = new();
    DeviceLanguage currentLanguage = chosenLanguage.Value ?? DeviceLanguages.OfSystem;

    public BaseLocalizationManager(params IEnumerable<string> tables)
    {
        // A missing table counts as an empty list. Order matters: for the same language and key,
        // the earlier table's text stays.
        foreach (string table in tables) Guard.Try(() => Add(Resources.Text(table) ?? "[]"), table);
    }

    internal void Add(string table) => localizationString.LoadStringInfosFromJson(table);

    /// <summary>Raised with the old language and the new one.</summary>
    event Action<DeviceLanguage, DeviceLanguage>? OnChangeLanguage;

    public void AddListener(ILocalizationListener listener) => OnChangeLanguage += listener.OnChangeLanguage;
    public void RemoveListener(ILocalizationListener listener) => OnChangeLanguage -= listener.OnChangeLanguage;

    public DeviceLanguage GetLanguage() => currentLanguage;
    /// <summary>
    /// Falls back to English, then to the key; TryGetString doesn't try English.
    /// </summary>
    public string GetString(string key) => localizationString.GetString(currentLanguage, key);
    public bool TryGetString(string key, out string message) => localizationString.TryGetString(currentLanguage, key, out message);

    /// <summary>Changes the language, and saves the choice for later runs.</summary>
    public void ChangeLanguage(DeviceLanguage newLanguage)
    {
        if (newLanguage == currentLanguage) return;
        var oldLanguage = currentLanguage;
        // Must precede the event, because listeners look up their texts during the call.
        currentLanguage = newLanguage;
        chosenLanguage.Value = newLanguage;
        OnChangeLanguage.Call(oldLanguage, newLanguage);
    }
}
