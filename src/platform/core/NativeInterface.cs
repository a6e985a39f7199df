namespace Zephra;

/// What the operating system says about the player.
public static class NativeInterface
{
    /// The country, such as "DE"; the language in small letters where no country is set.
    public static string GetCurrentLocaleID() => App.Locale.Split('-', '_')[^1];
}
