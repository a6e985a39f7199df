namespace Zephra;

/// <summary>
/// A number in a text. If it changes the words around it, its placeholder has a form for each kind of number, such as {0:# day|# days},
/// where # is the number itself. The number of forms and their order depend on the language: see <see cref="FormOf"/>.
/// </summary>
public readonly record struct Plural(int Number) : IFormattable
{
    public string ToString(string? format, IFormatProvider? provider) => format?.Split('|') is { Length: > 1 } forms
        ? forms[FormOf(LocalizationHelper.Manager.GetLanguage(), Number)].Replace("#", $"{Number}")
        : Number.ToString(format, provider);

    /// <summary>
    /// Returns the index of the form that a language uses for a number. Languages without texts of their own show the English ones.
    /// </summary>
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
