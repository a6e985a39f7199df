using Microsoft.AspNetCore.WebUtilities;

namespace Zephra.Backends;

/// <summary>
/// The studio's log of events. An event that is sent again gets no second row. Any SQLite tool shows the rows, in the table "log".
/// </summary>
sealed class Logs : Service
{
    const int DaysKept = 90, MaxKept = 500_000;

    public Logs(Backend backend) : base(backend, "log")
    {
        backend.Store.Run("CREATE TABLE IF NOT EXISTS log (id TEXT PRIMARY KEY, time TEXT, event TEXT, vid TEXT, query TEXT)");
        // Deletes old rows. Their age is counted from now or from the newest row, whichever is earlier: otherwise a clock that's ahead
        // would delete everything.
        backend.Store.Run("DELETE FROM log WHERE time < MIN($1, COALESCE((SELECT datetime(MAX(time), $2) FROM log), $1))",
            $"{UtcNow.AddDays(-DaysKept):yyyy-MM-dd HH:mm:ss}", $"-{DaysKept} days");
        OnRequest("/", http =>
        {
            var query = http.Request.Query;
            string id = query["log_guid"].ToString(), name = query["event"].ToString();
            if (name == "" || !Guid.TryParse(id, out _)) http.Response.StatusCode = StatusCodes.Status400BadRequest;
            else
                backend.InTurn(() =>
                {
                    backend.Store.Run("INSERT OR IGNORE INTO log VALUES ($1, $2, $3, $4, $5)", id,
                        query["logdate"].ToString(), name, query["vid"].ToString(), http.Request.QueryString.Value);
                    backend.Store.KeepLast("log", MaxKept);
                });
            return Task.CompletedTask;
        });
    }

    /// <summary>All events in chronological order, with their values.</summary>
    public List<(string Event, Dictionary<string, string> Values)> Rows => Backend.InTurn(() =>
        Backend.Store.Rows("SELECT event, query FROM log ORDER BY time, rowid", row => (row.GetString(0),
            QueryHelpers.ParseQuery(row.GetString(1)).ToDictionary(value => value.Key, value => value.Value.ToString()))));
}
