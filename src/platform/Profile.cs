using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Zephra;

/// This installation of the game.
public static class Profile
{
    /// Names the installation and nothing else: it's made from a random id.
    public static string VID =>
        field ??= Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(Once("DeviceUniqueId", () => $"{Guid.NewGuid()}_GUID"))));

    /// The version that was started first.
    public static string InstallVersion => Once("InstallVersion", () => App.Version);

    public static string InstallTimeStr => Once("InstallTime", () => WebUtility.UrlEncode($"{Clock.UtcNow.ToExactString()} GMT"));

    /// The level played last, as the business log names it.
    public static string LastStageName
    {
        get => Preferences.GetText("Analytics.LastStage", "initial");
        set => PrefsHelper.SetText("Analytics.LastStage", value);
    }

    /// Whether this player is a developer. Nobody says so yet.
    public static bool IsEnableCheat => false;

    /// A value that is made the first time and kept.
    static string Once(string key, Func<string> make)
    {
        string text = Preferences.GetText(key);
        if (text != "") return text;
        PrefsHelper.SetText(key, text = make());
        return text;
    }
}
