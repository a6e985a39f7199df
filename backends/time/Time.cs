/*
 * Answers two request paths with the service's UtcNow, as fourteen digits of text or as Unix
 * milliseconds.
 */
namespace Zephra.Backends;

/// <summary>Tells games the services' time.</summary>
sealed class Time : Service
{
    public Time(Backend backend) : base(backend, "time")
    {
        OnRequest("/api/time.php", http => http.Response.WriteAsync($"{UtcNow:yyyyMMddHHmmss}"));
        // The DateTimeOffset constructor shifts a time whose kind isn't UTC by the machine's time
        // zone.
        OnRequest("/getTime", http => Write(http,
            new { now = new DateTimeOffset(UtcNow).ToUnixTimeMilliseconds(), diff = 0, speed = Backend.Clock.Speed }));
    }
}
