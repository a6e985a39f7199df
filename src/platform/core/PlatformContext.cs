using System.Globalization;

namespace Zephra;

/// <summary>Facts about this run of the program, such as its version and the runs before it. Times are in UTC.</summary>
public static class PlatformContext
{
    internal static readonly Kept<string> ended = new("lastPlayed", "") { StaysHere = true };
    static readonly Kept<string> begun = new("installed", "") { StaysHere = true };

    /// <summary>How often the frame rate is measured, in seconds of game time.</summary>
    const double FpsInterval = 2;

    static readonly string Line = new('=', 60);

    static bool isAway;

    public static ConfigurationTable ConfigurationTable { get; } = LoadConfigurationTable();

    public const string appDisplayName = "Zephra";

    /// <summary>The last part of the program's id, such as "game" of "com.publisher.game".</summary>
    public static string AppID => ConfigurationTable.bundle.Split('.')[^1];

    public static StoreType storeType => ConfigurationTable.storeType;

    /// <summary>The revisions of the sources of this build, and of those that it shares with the studio's other games.</summary>
    public static string revision { get; set; } = "";
    public static string sharedRevision { get; set; } = "";

    /// <summary>Whether no earlier run has ended normally.</summary>
    public static bool isFirstRun { get; private set; }

    /// <summary>When the last run ended. If there was none, or if that isn't known, the current time.</summary>
    public static DateTime lastPlayed { get; private set; }

    /// <summary>When the game was started for the first time.</summary>
    public static DateTime installed
    {
        get
        {
            var date = Read(begun.Value);
            if (date != default) return date;
            begun.Value = Clock.UtcNow.ToExactString();
            return Clock.UtcNow;
        }
        internal set => begun.Value = value.ToExactString();
    }

    /// <summary>The day of the first start, in the player's own time.</summary>
    public static DateTime InstallDay => Profile.InstallTime.Date;

    /// <summary>What the game has opened outside of its window. Null once the player is back from there.</summary>
    public static string? recoverPoint { get; internal set; }

    /// <summary>Called at every start, when the player has answered the consent questions.</summary>
    public static void Initialize()
    {
        isFirstRun = ended.Value == "";
        lastPlayed = Read(ended.Value);
        if (lastPlayed == default) lastPlayed = Clock.UtcNow;
        _ = installed; // reading it the first time saves it
        isAway = false;
        recoverPoint = null;
        App.Paused += OnApplicationPause;
        App.Focused += OnApplicationFocus;
        App.Quitting += KeepLastPlayed;
        RecordFpsAsync().Forget();
        EchoInputAsync().Forget();
        Debugger.Info($"{Line}\n    {AppID} ({ConfigurationTable.bundle}) Version: {App.Version}[r{revision}/{sharedRevision}]"
            + (Debugger.EnableLocalLog ? $"\n\tVID: {Profile.VID}" : "")
            + $"\n\tScreen - Width: {View.Window.X}, Height: {View.Window.Y}\n{Line}");
    }

    /// <summary>The date format of the player's country: only in the United States months come before days.</summary>
    static DateTimeFormatInfo CountrysForm =>
        new() { ShortDatePattern = NativeInterface.GetCurrentLocaleID() == "US" ? "MM/dd/yyyy" : "dd/MM/yyyy" };

    /// <summary>
    /// Reads a stored date. Returns the default date if the text isn't one. Early versions wrote dates in the format of the player's
    /// country, some in another calendar.
    /// </summary>
    static DateTime Read(string text)
    {
        var exact = text.ToExactDateTimeOrDefault();
        if (exact != default) return exact;
        return DateTime.TryParse(text, CountrysForm, out var date) && date <= Clock.UtcNow ? date : default;
    }

    static void KeepLastPlayed()
    {
        ended.Value = Clock.UtcNow.ToExactString();
        ServerTimeManager.SetLastPlayed();
    }

    static void OnApplicationPause(bool pause)
    {
        Debugger.Verbose($"OnApplicationPause: {pause} recoverPoint: {recoverPoint}");
        isAway = pause;
        if (pause)
        {
            KeepLastPlayed();
            return;
        }
        if (recoverPoint == null) Platform.InvokeOnEnterFromApplicationPause();
        recoverPoint = null;
        Profile.UpdateSessionStartTime();
    }

    /// <summary>
    /// Notices that the player is back from a browser beside the game, which takes only the focus and doesn't pause the game.
    /// </summary>
    static void OnApplicationFocus(bool focused)
    {
        if (focused && !isAway) recoverPoint = null;
    }

    static async Task RecordFpsAsync()
    {
        while (true)
        {
            var (frame, time) = (Clock.Frame, Clock.SinceStart);
            await After.Seconds(FpsInterval);
            Profile.UpdateFPSHistory((float)Math.Round((Clock.Frame - frame) / (Clock.SinceStart - time)));
        }
    }

    /// <summary>For developers who have switched it on: logs where the pointer is pressed.</summary>
    static async Task EchoInputAsync()
    {
        for (var last = Pointer.Position;; last = Pointer.Position, await After.Frame())
        {
            await After.Until(static () => Profile.IsEchoInput && (Pointer.IsDown || Pointer.WasReleased));
            string phase = Pointer.WasPressed ? "Began" : Pointer.WasReleased ? "Ended" : Pointer.Position == last ? "Stationary" : "Moved";
            Debugger.Verbose($"EI] {phase} ({Pointer.Position.X:0.00},{Pointer.Position.Y:0.00})");
        }
    }

    static ConfigurationTable LoadConfigurationTable()
    {
        if (Json.Compact.TryRead(Resources.Text("qarthplatform.configuration.json"), out ConfigurationTable? table, out string error))
            return table;
        Debugger.Error($"PlatformContext.ConfigurationTable::exception: {error}");
        return new();
    }
}
