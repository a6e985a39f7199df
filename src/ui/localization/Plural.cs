namespace Zephra;

/// <summary>
/// A number in a text. Where it changes words, its place has a form for each kind of number, such as {0:# day|# days}, with # for the number
/// itself. How many forms there are, and in which order, is a matter of the language: <see cref="FormOf"/> has the rule of each.
/// </summary>
public readonly record struct Plural(int Number) : IFormattable
{
    public string ToString(string? format, IFormatProvider? provider) => format?.Split('|') is { Length: > 1 } forms
        ? forms[FormOf(LocalizationHelper.Manager.GetLanguage(), Number)].Replace("#", $"{Number}")
        : Number.ToString(format, provider);

    /// <summary>Which of its language's forms a number takes, from 0 on. A language without texts shows the English ones.</summary>
    public static int FormOf(DeviceLanguage language, int number) => (language, number, number % 100) switch
    {
        (DeviceLanguage.Korean or DeviceLanguage.Japanese or DeviceLanguage.ChineseSimplified or DeviceLanguage.Thai, _, _) => 0,
        (DeviceLanguage.French, 0, _) => 0,
        (DeviceLanguage.Arabic, 1 or 2, _) => number - 1,
        (DeviceLanguage.Arabic, _, >= 3 and <= 10) => 2,
        (DeviceLanguage.Arabic, _, >= 11) => 3,
        (DeviceLanguage.Arabic, _, _) => 4, // 0, 100, 101, 102, 200...
        (DeviceLanguage.Russian, _, >= 11 and <= 14) => 2,
        (DeviceLanguage.Russian, _, _) => (number % 10) switch { 1 => 0, 2 or 3 or 4 => 1, _ => 2 },
        _ => number == 1 ? 0 : 1,
    };
}
