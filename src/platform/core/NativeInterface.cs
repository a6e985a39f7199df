namespace Zephra;

/// What the operating system says about the player, and the program about itself.
public static class NativeInterface
{
    /// The country, such as "DE"; the language in small letters where no country is set.
    public static string GetCurrentLocaleID() => App.Locale.Split('-', '_')[^1];

    /// Rises with every version: 1.4.2 is 1004002.
    public static int GetBundleVersionCode() => App.Version.Split('.').Select(int.Parse).Aggregate(0, static (code, part) => code * 1000 + part);
}
