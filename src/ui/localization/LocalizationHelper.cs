namespace Zephra;

/// <summary>The game's own texts in the player's language. A text's key is the English text.</summary>
public static class LocalizationHelper
{
    public static BaseLocalizationManager Manager { get; } = new(Resources.In("localization"));

    public static string GetString(string key) => Manager.GetString(key);

    /// <summary>The label follows the player's language from now on.</summary>
    public static void Say(this Label label, Phrase phrase) =>
        (label.Get<LocalizationText>() ?? label.Owner.Add(new LocalizationText(phrase))).Show(phrase);
}
