using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>Stands in for other companies' analytics services, and stores the events that the game reports to them.</summary>
sealed class Collector : Service
{
    const int MaxKept = 10_000, MaxReportLength = 32 * 1024;

    public Collector(Backend backend, string name) : base(backend, name)
    {
        backend.Store.Run("CREATE TABLE IF NOT EXISTS collected (id INTEGER PRIMARY KEY, service TEXT, json TEXT)");
        OnRequest("", async http => Keep(await Read(http.Request, MaxReportLength)));
        // Some events have no body: all their values are in the address.
        OnRequest("*", http =>
        {
            Keep(Json.Compact.Write(new { address = $"{http.Request.Path}{http.Request.QueryString}" }));
            return Task.CompletedTask;
        });
    }

    void Keep(string json) => Backend.InTurn(() =>
    {
        Backend.Store.Run("INSERT INTO collected (service, json) VALUES ($1, $2)", Name, json);
        Backend.Store.KeepLast("collected", MaxKept);
    });
}
