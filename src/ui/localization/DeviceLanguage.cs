namespace Zephra;

/// <summary>Languages of the system and of the game. They're saved as numbers, so their order must stay.</summary>
public enum DeviceLanguage
{
    Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English, Estonian, Faroese, Finnish, French,
    German, Greek, Hebrew, Hungarian, Icelandic, Indonesian, Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese,
    Romanian, Russian, SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese, ChineseSimplified,
    ChineseTraditional, Unknown,
}

public static class DeviceLanguages
{
    /// <summary>The codes of the languages up to Vietnamese, in the order of the members.</summary>
    static readonly string[] codes =
        "af ar eu be bg ca zh cs da nl en et fo fi fr de el he hu is id it ja ko lv lt no pl pt ro ru sh sk sl es sv th tr uk vi".Split();

    /// <summary>The operating system's language.</summary>
    public static DeviceLanguage OfSystem => Of(App.Locale);

    /// <summary>Returns a code such as "de", or "en" if the language has none.</summary>
    public static string CodeOf(DeviceLanguage language) =>
        language == DeviceLanguage.ChineseSimplified ? "zh" : codes.ElementAtOrDefault((int)language) ?? "en";

    /// <summary>Returns the language of a locale such as "de-DE".</summary>
    public static DeviceLanguage Of(string locale) => locale.Split('-', '_') switch
    {
        ["zh", "TW" or "HK" or "MO" or "Hant", ..] => DeviceLanguage.ChineseTraditional,
        ["zh", ..] => DeviceLanguage.ChineseSimplified,
        ["nb" or "nn", ..] => DeviceLanguage.Norwegian,
        ["sr" or "hr" or "bs", ..] => DeviceLanguage.SerboCroatian,
        [var code, ..] => Array.IndexOf(codes, code) is >= 0 and var at ? (DeviceLanguage)at : DeviceLanguage.Unknown,
        _ => DeviceLanguage.Unknown,
    };
}
