namespace Zephra;

/// <summary>
/// Sends the queue's events to the service in small batches. An event is deleted when the service has accepted or refused it. At the start,
/// events older than three days are deleted. `post` sends one event and returns the error, if any.
/// </summary>
sealed class TellicDispatcher(LogQueue queue, string service, Func<string, LogSchema, CancellationToken, Task<WebRequestError>> post)
{
    const double MaxPauseSeconds = 300;

    static readonly TimeSpan expiry = TimeSpan.FromDays(3);

    readonly HashSet<Guid> underway = [];
    CancellationTokenSource? running;
    string? address;

    /// <summary>
    /// The pause between two batches is multiplied by this factor. It doubles after each pause in which an event has failed, and is 1 again
    /// as soon as the service answers.
    /// </summary>
    double backoff = 1;
    bool hasFailed;

    /// <summary>Seconds between two batches.</summary>
    public double Interval { get; set; } = 1;

    /// <summary>The most events that may be under way at the same time.</summary>
    public int RequestCountAtOnce { get; set; } = 10;

    /// <summary>Starts to send the queue's events. Later calls do nothing.</summary>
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
            await After.RealSeconds(Math.Min(Interval * backoff, MaxPauseSeconds), cancel);
            if (hasFailed) backoff = Math.Min(backoff * 2, MaxPauseSeconds);
            hasFailed = false;
            // Each event is sent with the time by the services' clock. Until this time is known, no event can be sent.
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

    /// <summary>
    /// Sends an event without waiting for the next batch, if the service's address and the time are known. The event stays in the queue
    /// until the service has it.
    /// </summary>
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
            backoff = 1;
            await queue.Remove(row.LogSchemaId);
        }
        finally
        {
            underway.Remove(row.LogSchemaId);
        }
    }

    /// <summary>Returns the event's time by the services' clock, even if the computer's clock is wrong.</summary>
    public static DateTime ServicesTime(LogSchema row) =>
        row.TimeStamp + (ServerTime.Instance.GetServerTime(withoutJump: true) - Clock.UtcNow);
}
