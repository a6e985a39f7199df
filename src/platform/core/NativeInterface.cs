namespace Zephra;

/// <summary>Information from the operating system about the player and the program, and dialogs outside of the game's window.</summary>
public static class NativeInterface
{
    /// <summary>Returns the player's country, such as "DE". If none is set, returns the language, such as "de".</summary>
    public static string GetCurrentLocaleID() => App.Locale.Split('-', '_')[^1];

    /// <summary>
    /// Asks the player in a dialog of the operating system, for cases in which the game's own popups can't be shown. The game stands still
    /// until the player answers. Without a second button they can only agree.
    /// </summary>
    public static bool SystemAlert(string title, string message, string positiveButton, string? negativeButton = null)
    {
        Platform.SetRecoverPoint("alert");
        return App.Ask(title, message, positiveButton, negativeButton);
    }

    /// <summary>Shows a dialog with one button, and calls back when the player has closed it.</summary>
    public static void ShowAlert(string title, string message, string positiveButton, Action<bool>? callback = null)
    {
        bool isAgreed = SystemAlert(title, message, positiveButton);
        callback?.Invoke(isAgreed);
    }

    /// <summary>Whether another program plays music. Always false, as desktops don't tell.</summary>
    public static bool IsMusicPlaying() => false;

    public static string GetBundleVersion() => App.Version;
    public static string GetBundleIdentifier() => PlatformContext.ConfigurationTable.bundle;
    public static string VendorIdentifier() => Profile.VID;
    public static float GetUsedMemoryByMegabytes() => Environment.WorkingSet / (1024f * 1024);

    /// <summary>Returns the version as a number that rises with every version: 1.4.2 is 1004002.</summary>
    public static int GetBundleVersionCode() => App.Version.Split('.').Select(int.Parse).Aggregate(0, (code, part) => code * 1000 + part);
}
