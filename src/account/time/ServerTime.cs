using System.Globalization;

namespace Zephra;

public enum ServerTimeState { Invalid, Valid, Receiving, Updating }

/// <summary>
/// The world's time, as a service told it last and a monotonic clock carries it on: turning the computer's clock doesn't move it.
/// </summary>
public sealed class ServerTime : Singleton<ServerTime>
{
    const int MostRetries = 3;
    const double RetrySeconds = 1;

    /// <summary>In seconds: until the services are asked again where they don't tell the time. Each time it takes twice as long.</summary>
    const double FirstPause = 3, LongestPause = 300;

    /// <summary>In milliseconds since 1970: the year 3000. Times around the end of the calendar can't be reckoned with.</summary>
    const long LatestTime = 32_503_680_000_000;
    const double HighestSpeed = 1_000_000;

    sealed record Told(long? now, long diff, double speed)
    {
        public Told() : this(null, 0, 1) { }

        public bool MakesSense =>
            this is { now: >= 0 and < LatestTime, diff: > -LatestTime and < LatestTime, speed: >= 0 and <= HighestSpeed };
    }

    /// <summary>The world's time, and when it was read by the computer's monotonic clock.</summary>
    readonly record struct Reading(DateTime Date, double Since, double Speed)
    {
        public Reading(DateTime date, double speed = 1) : this(date, Clock.WithSleep, speed) { }
    }

    readonly PerWorld<Reading> known = new(static () => new(Clock.UtcNow));
    readonly PerWorld<ServerTimeState> state = new();
    readonly PerWorld<double> jump = new(), pause = new(static () => FirstPause);
    readonly PerWorld<bool> wasAway = new();

    public event Action<ServerTimeState>? onServerTimeStateChangedHandler;

    public ServerTimeState State
    {
        get => state.Value;
        private set
        {
            state.Value = value;
            onServerTimeStateChangedHandler.Call(value);
        }
    }

    public bool IsValidServerTime => State is ServerTimeState.Valid or ServerTimeState.Updating;

    /// <summary>A developer may move the clock.</summary>
    public static bool IsCheater => Profile.IsEnableCheat;

    /// <summary>The seconds by which developers look ahead.</summary>
    public double JumpSec { get => jump.Value; set => jump.Value = value; }

    public DateTime GetServerTime(bool withoutJump = false)
    {
        var (date, since, speed) = known.Value;
        double seconds = (Clock.WithSleep - since) * speed;
        if (IsCheater && IsValidServerTime && !withoutJump) seconds += JumpSec;
        return date.AddMilliseconds(Math.Round(seconds * 1000));
    }

    /// <summary>From now on it's that time.</summary>
    public void Set(DateTime utcNow, double speed = 1)
    {
        (known.Value, pause.Value) = (new(utcNow, speed), FirstPause);
        State = ServerTimeState.Valid;
    }

    /// <summary>With every start.</summary>
    public void Begin()
    {
        GlobalNetworkChecker.OnNetworkStateChanged += isReachable =>
        {
            if (isReachable && (wasAway.Value || State == ServerTimeState.Invalid)) Fetch().Forget();
            wasAway.Value = !isReachable;
        };
        Fetch().Forget();
    }

    /// <summary>
    /// Called whenever the services can be reached again, and when a developer has moved their clock. Without an answer, a time that was
    /// known stays so.
    /// </summary>
    public async Task Fetch()
    {
        State = IsValidServerTime ? ServerTimeState.Updating : ServerTimeState.Receiving;
        for (int retry = 0; retry <= MostRetries; retry++)
        {
            if (retry > 0) await After.Seconds(RetrySeconds);
            if (await Server.Address(ConfigManager.Get("time", "url", "")) is not { } address) break;
            string question = retry % 2 == 0 ? await AskFunction() : "/api/time.php";
            var (error, text) = await WebRequestHelper.Get(address + question, ConfigManager.Get("time", "timeOutSec", 5f));
            if (error.isNetworkError) GlobalNetworkChecker.Doubt();
            if (error.IsError || Read(text!) is not { MakesSense: true } told) continue;
            Set(told.now!.Value.ToDateTime(), told.speed);
            JumpSec = told.diff / 1000.0;
            Debugger.Verbose($"Received ServerTime >> {known.Value.Date.ToExactString()}");
            return;
        }
        State = IsValidServerTime ? ServerTimeState.Valid : ServerTimeState.Invalid;
        FetchLater().Forget();
    }

    /// <summary>A plain time comes from the time service, which helps out where the function fails.</summary>
    static Told? Read(string text) => Json.Compact.TryRead(text, out Told? told, out _) ? told
        : DateTime.TryParseExact(text, "yyyyMMddHHmmss", CultureInfo.InvariantCulture, DateTimeStyles.None, out var time)
            ? new(time.ToTimestamp(), 0, 1) : null;

    /// <summary>The function knows the time of each game, also in developers' databases.</summary>
    static async Task<string> AskFunction()
    {
        string database = await Server.Address(ConfigManager.Get("database", "url", "")) ?? "";
        return $"/getTime?dbUrl={Uri.EscapeDataString(database)}&bundleId={PlatformContext.AppID}&dbName={LoadingHandler.TestDBName}";
    }

    async Task FetchLater()
    {
        double seconds = pause.Value;
        pause.Value = Math.Min(seconds * 2, LongestPause);
        await After.RealSeconds(seconds);
        if (State == ServerTimeState.Invalid) await Fetch();
    }
}
