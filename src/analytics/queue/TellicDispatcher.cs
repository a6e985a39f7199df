namespace Zephra;

/// <summary>
/// Sends what waits in the queue to its service, a few rows every second. A row leaves the queue when the service has it or refuses it, or
/// when it's three days old. How a row travels is the sender's: it answers whether it has arrived.
/// </summary>
sealed class TellicDispatcher(LogQueue queue, string service, Func<string, LogSchema, CancellationToken, Task<WebRequestError>> post)
{
    const double LongestPause = 300;

    static readonly TimeSpan expiry = TimeSpan.FromDays(3);

    readonly HashSet<Guid> underway = [];
    CancellationTokenSource? running;
    string? address;

    /// <summary>How much longer than usual it waits. Grows with each pass that fails.</summary>
    double patience = 1;
    bool hasFailed;

    /// <summary>In seconds, between two passes.</summary>
    public double Interval { get; set; } = 1;

    /// <summary>So many rows may be on their way.</summary>
    public int RequestCountAtOnce { get; set; } = 10;

    /// <summary>Called with the first event.</summary>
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
        address = await Server.Address(ConfigManager.Get(service, "url", ""));
        while (address != null)
        {
            await After.RealSeconds(Math.Min(Interval * patience, LongestPause), cancel);
            if (hasFailed) patience = Math.Min(patience * 2, LongestPause);
            hasFailed = false;
            // Rows carry the world's time, so it must be known.
            if (!ServerTime.Instance.IsValidServerTime || underway.Count >= RequestCountAtOnce) continue;
            try
            {
                foreach (var row in await queue.Take(RequestCountAtOnce - underway.Count, underway)) Send(row, cancel).Forget();
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                Debugger.Warning($"What waits for {service} can't be read: {e.Message}");
                hasFailed = true;
            }
        }
    }

    /// <summary>Beside the passes. It stays in the queue until the service has it.</summary>
    public void SendNow(LogSchema row)
    {
        if (address != null && ServerTime.Instance.IsValidServerTime) Send(row, running!.Token).Forget();
    }

    async Task Send(LogSchema row, CancellationToken cancel)
    {
        underway.Add(row.LogSchemaId);
        try
        {
            var error = await post(address!, row, cancel);
            if (error.IsRefusal) Debugger.Warning($"{service} refuses {row.EventName}: {error.text}");
            else if (error.isNetworkError || error.isHttpError)
            {
                Debugger.Verbose($"{service} hasn't taken {row.EventName}: {error.text}");
                hasFailed = true;
                return;
            }
            patience = 1;
            await queue.Remove(row.LogSchemaId);
        }
        finally
        {
            underway.Remove(row.LogSchemaId);
        }
    }

    /// <summary>When something happened by the world's clock, whatever the computer's says.</summary>
    public static DateTime WorldTime(LogSchema row) =>
        row.TimeStamp + (ServerTime.Instance.GetServerTime(withoutJump: true) - Clock.UtcNow);
}
