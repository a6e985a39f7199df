using System.Globalization;

namespace Zephra;

/// <summary>Facts about this build and this run of the program, and about the runs before it. Times are in UTC.</summary>
public static class PlatformContext
{
    /// <summary>The game time between two measurements of the frame rate.</summary>
    const double FpsIntervalSeconds = 2;

    public const string appDisplayName = "Zephra";

    internal static readonly Kept<string> ended = new("lastPlayed", "") { StaysHere = true };
    static readonly Kept<string> begun = new("installed", "") { StaysHere = true };

    static readonly string doubleLine = new('=', 60);

    static bool isAway;

    public static ConfigurationTable ConfigurationTable { get; } = LoadConfigurationTable();

    /// <summary>The last part of the program's id, such as "game" of "com.publisher.game".</summary>
    public static string AppID => ConfigurationTable.bundle.Split('.')[^1];

    public static StoreType storeType => ConfigurationTable.storeType;

    /// <summary>The revision of this build's source code.</summary>
    public static string revision { get; set; } = "";

    /// <summary>A second revision, as of code that isn't only for this game.</summary>
    public static string sharedRevision { get; set; } = "";

    /// <summary>Whether this is the first run. An earlier run doesn't count if it was never paused and didn't end normally.</summary>
    public static bool isFirstRun { get; private set; }

    /// <summary>The time at which the player last left the game before this run. If that isn't known, the start of this run.</summary>
    public static DateTime lastPlayed { get; private set; }

    /// <summary>The time of the first start on this computer.</summary>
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

    /// <summary>The name of the page or dialog that the game has opened outside of its window. Null once the player is back.</summary>
    public static string? recoverPoint { get; internal set; }

    /// <summary>Called at every start, when the player has answered the consent questions.</summary>
    public static void Initialize()
    {
        isFirstRun = ended.Value == "";
        lastPlayed = Read(ended.Value);
        if (lastPlayed == default) lastPlayed = Clock.UtcNow;
        _ = installed; // the first read also stores the time
        isAway = false;
        recoverPoint = null;
        App.Paused += OnApplicationPause;
        App.Focused += OnApplicationFocus;
        App.Quitting += KeepLastPlayed;
        RecordFpsAsync().Forget();
        EchoInputAsync().Forget();
        Debugger.Info($"{doubleLine}\n    {AppID} ({ConfigurationTable.bundle}) Version: {App.Version}[r{revision}/{sharedRevision}]"
            + (Debugger.EnableLocalLog ? $"\n\tVID: {Profile.VID}" : "")
            + $"\n\tScreen - Width: {View.Window.X}, Height: {View.Window.Y}\n{doubleLine}");
    }

    /// <summary>
    /// The date format that is assumed for the player's country: months come first in the United States, and days elsewhere.
    /// </summary>
    static DateTimeFormatInfo CountryDateFormat =>
        new() { ShortDatePattern = NativeInterface.GetCurrentLocaleID() == "US" ? "MM/dd/yyyy" : "dd/MM/yyyy" };

    /// <summary>
    /// Reads a stored date. Returns the default date if the text isn't one. Early versions wrote dates in the format of the player's
    /// country, some in another calendar.
    /// </summary>
    static DateTime Read(string text)
    {
        var exact = text.ToExactDateTimeOrDefault();
        if (exact != default) return exact;
        return DateTime.TryParse(text, CountryDateFormat, out var date) && date <= Clock.UtcNow ? date : default;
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
    /// Resets <see cref="recoverPoint"/> when the player comes back from a browser beside the game. Such a browser takes the focus, but
    /// doesn't pause the game.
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
            await After.Seconds(FpsIntervalSeconds);
            Profile.UpdateFPSHistory((float)Math.Round((Clock.Frame - frame) / (Clock.SinceStart - time)));
        }
    }

    /// <summary>Logs where the pointer is pressed, for developers who have switched this on.</summary>
    static async Task EchoInputAsync()
    {
        var last = Pointer.Position;
        while (true)
        {
            await After.Until(() => Profile.IsEchoInput && (Pointer.IsDown || Pointer.WasReleased));
            string phase = Pointer.WasPressed ? "Began" : Pointer.WasReleased ? "Ended" : Pointer.Position == last ? "Stationary" : "Moved";
            Debugger.Verbose($"EI] {phase} ({Pointer.Position.X:0.00},{Pointer.Position.Y:0.00})");
            last = Pointer.Position;
            await After.Frame();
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
