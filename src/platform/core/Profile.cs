using System.Security.Cryptography;
using System.Text;
using System.Web;

namespace Zephra;

/// <summary>Facts about this installation: its ids, its age, and the versions that were used.</summary>
public static partial class Profile
{
    internal static readonly Kept<string> installVersion = new("InstallVersion", "") { StaysHere = true },
        lastVersion = new("CurrentVersion", "") { StaysHere = true };

    static readonly Kept<string> uuid = new("UUID", "") { StaysHere = true }, vid = new("DeviceUniqueId", "") { StaysHere = true },
        lastStage = new("Analytics.LastStage", "initial");

    static readonly Kept<string?> installPrefix = new("InstallPrefix") { StaysHere = true };

    static Profile() => World.WasReset += () =>
        (OnAppVersionChanged, OnSetPrefix, OnSetEduUserCode, OnCompleteSetUserLv) = (null, null, null, null);

    /// <summary>Raised once when the game runs for the first time in a new version, with the last version and the new one.</summary>
    public static event Action<string, string>? OnAppVersionChanged;

    /// <summary>Raised when <see cref="Prefix"/> is set.</summary>
    public static event Action? OnSetPrefix;

    /// <summary>Raised when a school gives the player the game, or takes it back.</summary>
    public static event Action? OnSetEduUserCode;

    /// <summary>A random id of the installation.</summary>
    public static string UUID => Once(uuid, () => $"{Guid.NewGuid()}_GUID");

    /// <summary>The installation's id for outside services. Desktops have no advertising id, so it's derived from the UUID.</summary>
    public static string VID => field ??= Convert.ToHexStringLower(MD5.HashData(Encoding.ASCII.GetBytes(Once(vid, () => UUID))));

    /// <summary>The code by which a school knows the player. Empty for all others.</summary>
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

    /// <summary>The version that was installed first.</summary>
    public static string InstallVersion
    {
        get => Once(installVersion, () => App.Version);
        set => installVersion.Value = value;
    }

    public static string CurrentVersion => App.Version;

    /// <summary>The version of the last run. In the first run, the current one.</summary>
    public static string OldVersion { get; private set; } = App.Version;

    public static bool IsVersionChanged => OldVersion != App.Version;

    /// <summary>The time of the first start, in the player's own time zone.</summary>
    public static DateTime InstallTime
    {
        get => PlatformContext.installed.ToLocalTime();
        set => PlatformContext.installed = value.ToUniversalTime();
    }

    /// <summary>The time of the installation, escaped for a web address.</summary>
    public static string InstallTimeStr => HttpUtility.UrlEncode($"{PlatformContext.installed.ToExactString()} GMT");

    /// <summary>The name of the data set in use, a variant of the game's data for an A/B test. Logs append it to the version.</summary>
    public static string Prefix { get; private set; } = "";

    /// <summary>The data set that was last in use with <see cref="InstallVersion"/>.</summary>
    public static string InstallPrefix
    {
        get
        {
            if (App.Version == InstallVersion) installPrefix.Value = Prefix;
            return installPrefix.Value ?? Prefix;
        }
    }

    /// <summary>The last level that was played, by its name in the logs.</summary>
    public static string LastStageName { get => lastStage.Value; set => lastStage.Value = value; }

    /// <summary>Sets up the profile. Called at every start.</summary>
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

    /// <summary>Returns the stored value. The first time, makes and stores it.</summary>
    static string Once(Kept<string> kept, Func<string> make)
    {
        if (kept.Value == "") kept.Value = make();
        return kept.Value;
    }
}
