namespace Zephra;

/// Sends what waits in the queue, a few rows every second. A row leaves the queue when the service has it, or when it's three days old.
sealed class TellicDispatcher(LogQueue queue)
{
    const double Interval = 1, LongestPause = 300;
    const int RequestCountAtOnce = 10;
    const float Patience = 3;

    static readonly TimeSpan expiry = TimeSpan.FromDays(3);

    readonly HashSet<Guid> underway = [];
    CancellationTokenSource? running;
    string? address;

    /// Between two passes. Grows with each that fails.
    double pause = Interval;
    bool hasFailed;

    /// The first event does it.
    public void Start()
    {
        if (running != null) return;
        running = new();
        queue.RemoveOlderThan(Clock.UtcNow - expiry);
        Run(running.Token).Forget();
    }

    public void Stop() => running?.Cancel();

    async Task Run(CancellationToken cancel)
    {
        address = await Server.Address(ConfigManager.Get("log", "url", ""));
        while (address != null)
        {
            await After.RealSeconds(pause, cancel);
            if (hasFailed) pause = Math.Min(pause * 2, LongestPause);
            hasFailed = false;
            // Rows carry the world's time, so it must be known.
            if (!ServerTime.Instance.IsValidServerTime || underway.Count >= RequestCountAtOnce) continue;
            foreach (var row in await queue.Take(RequestCountAtOnce - underway.Count, underway)) Send(row, cancel).Forget();
        }
    }

    /// Beside the passes. It stays in the queue until the service has it.
    public void SendNow(LogSchema row)
    {
        if (address != null && ServerTime.Instance.IsValidServerTime) Send(row, running!.Token).Forget();
    }

    async Task Send(LogSchema row, CancellationToken cancel)
    {
        underway.Add(row.LogSchemaId);
        try
        {
            var time = row.TimeStamp + (ServerTime.Instance.GetServerTime(withoutJump: true) - Clock.UtcNow);
            string date = AnalyticsSkeldSender.Escape($"{time.ToExactString()} GMT");
            var (error, _) = await WebRequestHelper.Get($"{address}/?event={row.EventName}&logdate={date}{row.Log}", Patience, cancel);
            if (error.isNetworkError || error.isHttpError)
            {
                Debugger.Verbose($"AnalyticsSkeldSender.SendLog:: Complete with error code response: {error.text}");
                hasFailed = true;
                return;
            }
            pause = Interval;
            await queue.Remove(row.LogSchemaId);
        }
        finally
        {
            underway.Remove(row.LogSchemaId);
        }
    }
}
