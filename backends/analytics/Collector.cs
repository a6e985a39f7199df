using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>Takes what is reported to the world outside, in place of those who would read it there.</summary>
sealed class Collector : Service
{
    const int MostKept = 10_000, LongestReport = 32 * 1024;

    public Collector(Backend home, string name) : base(home, name)
    {
        home.Store.Run("CREATE TABLE IF NOT EXISTS collected (id INTEGER PRIMARY KEY, service TEXT, json TEXT)");
        OnRequest("", async http =>
        {
            if (await Read(http.Request) is not { Length: <= LongestReport } json)
            {
                http.Response.StatusCode = StatusCodes.Status413PayloadTooLarge;
                return;
            }
            Keep(json);
        });
        // Some reports stand in the address alone.
        OnRequest("*", http =>
        {
            Keep(Json.Compact.Write(new { address = $"{http.Request.Path}{http.Request.QueryString}" }));
            return Task.CompletedTask;
        });
    }

    void Keep(string json) => Home.InTurn(() =>
    {
        Home.Store.Run("INSERT INTO collected (service, json) VALUES ($1, $2)", Name, json);
        Home.Store.Run("DELETE FROM collected WHERE id < (SELECT MAX(id) FROM collected) - $1", MostKept);
    });
}
