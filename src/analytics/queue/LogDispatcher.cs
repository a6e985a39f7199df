namespace Zephra;

/// Sends what waits in the queue, a few rows every second. A row leaves the queue when the service has it, or when it's three days old.
sealed class LogDispatcher(LogQueue queue)
{
    const double Interval = 1, LongestPause = 300;
    const int RequestCountAtOnce = 10;
    const float Patience = 3;

    static readonly TimeSpan expiry = TimeSpan.FromDays(3);

    readonly HashSet<Guid> underway = [];
    CancellationTokenSource? running;

    /// Between two passes. Grows while nobody takes anything.
    double pause = Interval;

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
        if (await Server.Address(ConfigManager.Get("log", "url", "")) is not { } address) return;
        while (true)
        {
            await After.RealSeconds(pause, cancel);
            // Rows carry the world's time, so it must be known.
            if (!ServerTime.Instance.IsValidServerTime || underway.Count >= RequestCountAtOnce) continue;
            foreach (var row in await queue.Take(RequestCountAtOnce - underway.Count, underway)) Send(address, row, cancel).Forget();
        }
    }

    async Task Send(string address, LogRow row, CancellationToken cancel)
    {
        underway.Add(row.Id);
        try
        {
            var time = row.TimeStamp + (ServerTime.Instance.GetServerTime(withoutJump: true) - Clock.UtcNow);
            string date = AnalyticsSkeldSender.Escape($"{time.ToExactString()} GMT");
            var (error, _) = await WebRequestHelper.Get($"{address}/?event={row.EventName}&logdate={date}{row.Fields}", Patience, cancel);
            pause = error.IsError ? Math.Min(pause * 2, LongestPause) : Interval;
            if (!error.IsError) await queue.Remove(row.Id);
        }
        finally
        {
            underway.Remove(row.Id);
        }
    }
}
