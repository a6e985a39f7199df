namespace Zephra;

public enum ServerTimeState { Invalid, Valid, Receiving, Updating }

/// <summary>The services' time: the last answer, carried on by a monotonic clock. Setting the computer's clock doesn't change it.</summary>
public sealed class ServerTime : Singleton<ServerTime>
{
    const int MaxRetries = 3;
    const double RetrySeconds = 1;

    /// <summary>
    /// The shortest and the longest pause between requests while the services don't answer. Each pause is twice as long as the one before.
    /// </summary>
    const double FirstPauseSeconds = 3, MaxPauseSeconds = 300;

    /// <summary>The services' time, and the monotonic clock's value at that moment.</summary>
    readonly record struct Reading(DateTime Date, double Since, double Speed)
    {
        public Reading(DateTime date, double speed = 1) : this(date, Clock.WithSleep, speed) { }
    }

    readonly PerRun<Reading> known = new(() => new(Clock.UtcNow));
    readonly PerRun<ServerTimeState> state = new();
    readonly PerRun<double> jump = new(), pause = new(() => FirstPauseSeconds);
    readonly PerRun<bool> wasAway = new();

    /// <summary>The service that tells the time. Null stands for the cloud function of the game's own database.</summary>
    readonly PerRun<BaseTimeGetter?> timeGetter = new();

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

    /// <summary>Whether the player is a developer, who may change the time.</summary>
    public static bool IsCheater => CheatManager.IsCheat;

    /// <summary>The number of seconds by which the services' time is moved ahead for developers.</summary>
    public double JumpSec { get => jump.Value; set => jump.Value = value; }

    public DateTime GetServerTime(bool withoutJump = false)
    {
        var (date, since, speed) = known.Value;
        double seconds = (Clock.WithSleep - since) * speed;
        if (IsCheater && IsValidServerTime && !withoutJump) seconds += JumpSec;
        return date.AddMilliseconds(Math.Round(seconds * 1000));
    }

    /// <summary>Sets the current time. The clock runs on from this value.</summary>
    public void Set(DateTime utcNow, double speed = 1)
    {
        (known.Value, pause.Value) = (new(utcNow, speed), FirstPauseSeconds);
        State = ServerTimeState.Valid;
    }

    /// <summary>Asks for the time, and does so again when a lost network comes back. Called at every start.</summary>
    public void Begin()
    {
        GlobalNetworkChecker.OnNetworkStateChanged += isReachable =>
        {
            if (isReachable && (wasAway.Value || State == ServerTimeState.Invalid)) Fetch().Forget();
            wasAway.Value = !isReachable;
        };
        Fetch().Forget();
    }

    /// <summary>Asks the services for the time. If there's no answer, the last known time stays.</summary>
    public async Task Fetch()
    {
        State = IsValidServerTime ? ServerTimeState.Updating : ServerTimeState.Receiving;
        for (int retry = 0; retry <= MaxRetries; retry++)
        {
            if (retry > 0) await After.Seconds(RetrySeconds);
            if (await Server.Address(AddressOf("")) == null) break;
            // Every second try asks the studio's time service, in case the other service has failed.
            var getter = retry % 2 == 1 ? new KestraTimeGetter()
                : timeGetter.Value ?? FunctionOf(await Server.Address(Database.Url) ?? "", LoadingHandler.TestDBName);
            var (isSuccess, time, jumpSec) = await getter.GetTime();
            if (!isSuccess) continue;
            Set(time, getter.Speed);
            JumpSec = jumpSec;
            Debugger.Verbose($"Received ServerTime >> {known.Value.Date.ToExactString()}");
            return;
        }
        State = IsValidServerTime ? ServerTimeState.Valid : ServerTimeState.Invalid;
        FetchLater().Forget();
    }

    // ---- Sources of the time ----

    /// <summary>Asks only the studio's time service from now on.</summary>
    public void SwitchToKestra() => Switch(new KestraTimeGetter());

    /// <summary>Asks the cloud function of this database from now on.</summary>
    public void SwitchToFirebaseAPI(string databaseUrl, string? testDBName)
    {
        Debugger.Assert(!string.IsNullOrWhiteSpace(databaseUrl), "ServerTime:: use firebaseAPI must need database url!!");
        Switch(FunctionOf(databaseUrl, testDBName));
    }

    void Switch(BaseTimeGetter next)
    {
        timeGetter.Value?.Dispose();
        timeGetter.Value = next;
        Fetch().Forget();
    }

    static CustomTimeGetter FunctionOf(string databaseUrl, string? testDBName) => new(AddressOf(
        $"/getTime?dbUrl={Uri.EscapeDataString(databaseUrl)}&bundleId={PlatformContext.AppID}"
            + (testDBName == null ? "" : $"&dbName={Uri.EscapeDataString(testDBName)}")));

    /// <summary>Returns the address for a request to the time service. Empty if the game has no such service.</summary>
    internal static string AddressOf(string question) =>
        ConfigManager.Get("time", "url", "") is { Length: > 0 } root ? root + question : "";

    async Task FetchLater()
    {
        double seconds = pause.Value;
        pause.Value = Math.Min(seconds * 2, MaxPauseSeconds);
        await After.RealSeconds(seconds);
        if (State == ServerTimeState.Invalid) await Fetch();
    }
}
