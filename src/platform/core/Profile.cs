using System.Security.Cryptography;
using System.Text;
using System.Web;

namespace Zephra;

/// This installation of the game: what it's called, since when it's there and which versions it has seen.
public static partial class Profile
{
    const string CurrentVersionKey = "CurrentVersion", InstallPrefixKey = "InstallPrefix";

    /// The version of the last run and the one that runs now, once, when they differ.
    public static event Action<string, string>? OnAppVersionChanged;

    /// Another set of data is in use.
    public static event Action? OnSetPrefix;

    /// A school has given the player the game, or takes it back.
    public static event Action? OnSetEduUserCode;

    /// Names the installation and nothing else.
    public static string UUID => Once("UUID", () => $"{Guid.NewGuid()}_GUID");

    /// The installation's name for services outside. Desktops have no id for advertisers, so it's made from the installation's own.
    public static string VID =>
        field ??= Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(Once("DeviceUniqueId", static () => UUID))));

    /// What a school names the player by; empty for all others.
    public static string EduUserCode
    {
        get;
        set
        {
            field = value;
            OnSetEduUserCode.Call();
        }
    } = "";

    public static bool IsEduUser => EduUserCode != "";

    /// The version that was started first.
    public static string InstallVersion => Once("InstallVersion", () => App.Version);

    /// The version of the last run; this one's in the first.
    public static string OldVersion { get; private set; } = App.Version;

    public static bool IsVersionChanged => OldVersion != App.Version;

    /// When the game was installed, as a part of an address.
    public static string InstallTimeStr => HttpUtility.UrlEncode($"{PlatformContext.installed.ToExactString()} GMT");

    /// Names the set of data in use, as a part of the version's name.
    public static string Prefix { get; private set; } = "";

    /// The set of data that the first version was played with last.
    public static string InstallPrefix
    {
        get
        {
            if (App.Version == InstallVersion) PrefsHelper.SetText(InstallPrefixKey, Prefix);
            return Preferences.GetText(InstallPrefixKey, Prefix);
        }
    }

    /// The level played last, as the business log names it.
    public static string LastStageName
    {
        get => Preferences.GetText("Analytics.LastStage", "initial");
        set => PrefsHelper.SetText("Analytics.LastStage", value);
    }

    /// With every start.
    public static void Init()
    {
        SetUserLv(Preferences.GetInt(UserLvKey, UsualUserLv));
        CheckCurrentVersion();
        UpdateSessionStartTime();
        countedUntil = Clock.Game;
    }

    static void CheckCurrentVersion()
    {
        OldVersion = Preferences.GetText(CurrentVersionKey, InstallVersion);
        PrefsHelper.SetText(CurrentVersionKey, App.Version);
        if (!IsVersionChanged) return;
        Debugger.Verbose($"Profile.OnAppVersionChanged {OldVersion} => {App.Version}");
        OnAppVersionChanged.Call(OldVersion, App.Version);
    }

    public static void SetPrefix(string prefix)
    {
        Prefix = prefix;
        OnSetPrefix.Call();
    }

    /// A value that is made the first time and kept.
    static string Once(string key, Func<string> make)
    {
        string text = Preferences.GetText(key);
        if (text != "") return text;
        PrefsHelper.SetText(key, text = make());
        return text;
    }
}
