using System.Security.Cryptography;
using System.Text;
using System.Web;

namespace Zephra;

/// <summary>This installation of the game: what it's called, since when it's there and which versions it has seen.</summary>
public static partial class Profile
{
    internal static readonly Kept<string> installVersion = new("InstallVersion", "") { StaysHere = true },
        lastVersion = new("CurrentVersion", "") { StaysHere = true };

    static readonly Kept<string> uuid = new("UUID", "") { StaysHere = true }, vid = new("DeviceUniqueId", "") { StaysHere = true },
        lastStage = new("Analytics.LastStage", "initial");

    static readonly Kept<string?> installPrefix = new("InstallPrefix") { StaysHere = true };

    static Profile() => World.Emptied += static () =>
        (OnAppVersionChanged, OnSetPrefix, OnSetEduUserCode, OnCompleteSetUserLv) = (null, null, null, null);

    /// <summary>The version of the last run and the one that runs now, once, when they differ.</summary>
    public static event Action<string, string>? OnAppVersionChanged;

    /// <summary>Another set of data is in use.</summary>
    public static event Action? OnSetPrefix;

    /// <summary>A school has given the player the game, or takes it back.</summary>
    public static event Action? OnSetEduUserCode;

    /// <summary>Names the installation and nothing else.</summary>
    public static string UUID => Once(uuid, static () => $"{Guid.NewGuid()}_GUID");

    /// <summary>
    /// The installation's name for services outside. Desktops have no id for advertisers, so it's made from the installation's own.
    /// </summary>
    public static string VID =>
        field ??= Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(Once(vid, static () => UUID))));

    /// <summary>What a school names the player by; empty for all others.</summary>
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

    /// <summary>The version that was started first.</summary>
    public static string InstallVersion
    {
        get => Once(installVersion, static () => App.Version);
        set => installVersion.Value = value;
    }

    public static string CurrentVersion => App.Version;

    /// <summary>The version of the last run; this one's in the first.</summary>
    public static string OldVersion { get; private set; } = App.Version;

    public static bool IsVersionChanged => OldVersion != App.Version;

    /// <summary>In the player's own time.</summary>
    public static DateTime InstallTime
    {
        get => PlatformContext.installed.ToLocalTime();
        set => PlatformContext.installed = value.ToUniversalTime();
    }

    /// <summary>When the game was installed, as a part of an address.</summary>
    public static string InstallTimeStr => HttpUtility.UrlEncode($"{PlatformContext.installed.ToExactString()} GMT");

    /// <summary>Names the set of data in use, as a part of the version's name.</summary>
    public static string Prefix { get; private set; } = "";

    /// <summary>The set of data that the first version was played with last.</summary>
    public static string InstallPrefix
    {
        get
        {
            if (App.Version == InstallVersion) installPrefix.Value = Prefix;
            return installPrefix.Value ?? Prefix;
        }
    }

    /// <summary>The level played last, as the business log names it.</summary>
    public static string LastStageName { get => lastStage.Value; set => lastStage.Value = value; }

    /// <summary>With every start.</summary>
    public static void Init()
    {
        SetUserLv(keptUserLv.Value);
        CheckCurrentVersion();
        UpdateSessionStartTime();
        countedUntil = Clock.Game;
    }

    public static void CheckCurrentVersion()
    {
        OldVersion = lastVersion.Value is "" ? InstallVersion : lastVersion.Value;
        lastVersion.Value = App.Version;
        if (!IsVersionChanged) return;
        Debugger.Verbose($"Profile.OnAppVersionChanged {OldVersion} => {App.Version}");
        OnAppVersionChanged.Call(OldVersion, App.Version);
        Platform.BroadcastMessage(nameof(OnAppVersionChanged), new[] { OldVersion, App.Version });
    }

    public static void SetPrefix(string prefix)
    {
        Prefix = prefix;
        OnSetPrefix.Call();
    }

    /// <summary>A value that is made the first time and kept.</summary>
    static string Once(Kept<string> kept, Func<string> make)
    {
        if (kept.Value == "") kept.Value = make();
        return kept.Value;
    }
}
