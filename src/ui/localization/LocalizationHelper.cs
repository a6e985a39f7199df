namespace Zephra;

/// <summary>The game's texts in the player's language. A text's key is the English text.</summary>
public static class LocalizationHelper
{
    public static BaseLocalizationManager Manager { get; } = new(Resources.In("localization"));

    /// <summary>The code of the player's language, for pages in the browser.</summary>
    public static string LanguageCode => DeviceLanguages.CodeOf(Manager.GetLanguage());

    public static string GetString(string key) => Manager.GetString(key);
    public static void AddListener(ILocalizationListener listener) => Manager.AddListener(listener);
    public static void RemoveListener(ILocalizationListener listener) => Manager.RemoveListener(listener);

    /// <summary>Shows a text on the label. If the player changes the language, the text changes, too.</summary>
    public static void Say(this Label label, Phrase phrase) =>
        (label.Get<LocalizationText>() ?? label.Owner.Add(new LocalizationText(phrase))).Show(phrase);

    // ---- Fonts, text styles and sprites that differ between languages. The text for their key is their name ----

    /// <summary>Returns the name of the font for a <see cref="TextStyle"/>.</summary>
    public static string? GetFont(string key)
    {
        string name = GetString(key);
        return Fonts.Has(name) ? name : null;
    }

    /// <summary>Returns a style with the colours and the outline of the letters.</summary>
    public static TextStyle? GetMaterial(string key) => TextStyles.Find(GetString(key));

    public static Sprite? GetSprite(string key) => GetString(key) is { Length: > 0 } name ? Sprites.Find(name) : null;
}
