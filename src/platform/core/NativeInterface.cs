namespace Zephra;

/// <summary>
/// What the operating system says about the player, and the program about itself. It also asks the player, outside of the game.
/// </summary>
public static class NativeInterface
{
    /// <summary>The country, such as "DE"; the language in small letters where no country is set.</summary>
    public static string GetCurrentLocaleID() => App.Locale.Split('-', '_')[^1];

    /// <summary>
    /// For when the game's own popups can't be shown. Everything stands still until the player answers; without a second button he can only
    /// agree.
    /// </summary>
    public static bool SystemAlert(string title, string message, string positiveButton, string? negativeButton = null)
    {
        Platform.SetRecoverPoint("alert");
        return App.Ask(title, message, positiveButton, negativeButton);
    }

    /// <summary>The same for whoever would rather be told, with one button.</summary>
    public static void ShowAlert(string title, string message, string positiveButton, Action<bool>? callback = null)
    {
        bool isAgreed = SystemAlert(title, message, positiveButton);
        callback?.Invoke(isAgreed);
    }

    /// <summary>Whether another program plays music. Desktops don't tell.</summary>
    public static bool IsMusicPlaying() => false;

    public static string GetBundleVersion() => App.Version;
    public static string GetBundleIdentifier() => PlatformContext.ConfigurationTable.bundle;
    public static string VendorIdentifier() => Profile.VID;
    public static float GetUsedMemoryByMegabytes() => Environment.WorkingSet / (1024f * 1024);

    /// <summary>Rises with every version: 1.4.2 is 1004002.</summary>
    public static int GetBundleVersionCode() =>
        App.Version.Split('.').Select(int.Parse).Aggregate(0, static (code, part) => code * 1000 + part);
}
