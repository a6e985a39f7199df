/*
 * Plays one simulated player: logs in, then sends random requests one after another while two
 * connections stay open, one for pushed data and one for the chat. Each request goes through
 * Measure, which records its time and turns exceptions into refusals, so a failed request doesn't
 * stop the player. Write and Hear work together through the table of unheard messages: one adds an
 * entry, and the other completes it when the message comes back. LogIn must come before Play, as
 * it sets the team, the season and the chat. Dispose ends the open connections.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;
using Newtonsoft.Json.Linq;
using QarthPlatform.Trovan.Database;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>A player of the load test, who has separate connections to the services and sends a request about every two seconds.</summary>
sealed class LoadPlayer(Uri services, int number, LoadAnswers answers) : IDisposable
{
    const int TeamSize = 25, AtOnce = 50;

    /// <summary>The size of an advanced player's save, in bytes.</summary>
    const int SavedBytes = 20_000;

    static readonly TimeSpan timeout = TimeSpan.FromSeconds(15);

    /// <summary>
    /// Each player has a handler, and so a connection pool, of its own.
    /// </summary>
    readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false }) { BaseAddress = services, Timeout = timeout };
    readonly CancellationTokenSource end = new();
    /// <summary>
    /// Concurrent, as Write adds entries while Hear may be removing others.
    /// </summary>
    readonly ConcurrentDictionary<string, TaskCompletionSource> unheard = new();
    /// <summary>
    /// The player's number is the seed, so a player draws the same random numbers in each run.
    /// </summary>
    readonly Random random = new(number);
    readonly string name = $"Player{number}", saved = new('7', SavedBytes);
    string user = "", team = "", season = "";
    EventLine? chat;
    int levels, messages;

    /// <summary>Logs all players in. The first player of each team creates it, and then the others join.</summary>
    public static async Task LogIn(LoadPlayer[] players)
    {
        var options = new ParallelOptions { MaxDegreeOfParallelism = AtOnce };
        // This must be finished before the others start, as they read the team from the player who
        // created it.
        await Parallel.ForEachAsync(players.Where((_, i) => i % TeamSize == 0), options, (player, _) => player.LogIn(null));
        // The division rounds down to the team's first player: player 57 joins the team of player
        // 57 / 25 * 25 = 50. This needs each player's number to be its index in the array.
        await Parallel.ForEachAsync(players.Where((_, i) => i % TeamSize != 0), options,
            (player, _) => player.LogIn(players[player.Number / TeamSize * TeamSize].team));
    }

    /// <summary>
    /// Lets the static LogIn read the number of another player, which a constructor parameter
    /// doesn't allow.
    /// </summary>
    int Number => number;

    async ValueTask LogIn(string? known)
    {
        var account = await Ask("login", "/login/CreateId", "");
        user = $"{account["userId"]}";
        string key = $"{account["session"]}";
        // From here on, each request of this client carries the session's key, so this has to come
        // before the other calls.
        http.DefaultRequestHeaders.Add("apiKey", key);
        var token = (await Ask("login", "/auth/v1/accounts:signUp", ""))["idToken"];
        // Not awaited, because the stream stays open for the whole test; only its early end is
        // recorded.
        _ = StayConnected("database", () => Listen($"/database/push/everybody.json?auth={token}"));
        await Ask("sync", "/sync/ReplaceDataIfNotEqual",
            new { deviceId = name, lastUpdatedAt = "", nextUpdatedAt = name, clientData = new { gamedata = saved } });
        await Ask("leaderboards", "/leaderboards/players/update", new { name, score1 = number % 120, score2 = 0, country = "US" });
        team = known ?? $"{(await Ask("team", "/teams/teams/create", new
        {
            userName = name, name = $"Team {number}", country = "US", type = "Open", metaData = new { badgeIndex = "1" },
        }))["teamId"]}";
        if (known != null) await Ask("team", "/teams/teams/members/create", new { teamId = team, name });
        season = $"{(await Ask("race", "/race/GetRankings", ""))["rankings"]?[0]?["rankingId"]}";
        await Ask("race", "/race/Register", new { deviceId = name, rankingId = season, tier = "1", name });
        chat = new(key);
        // Measures only the opening of the socket. Hearing starts once it's open, and goes on in
        // the background.
        await Measure("chat", async () =>
        {
            await chat.Open(new(services, "/teamchat/socket/"), timeout, end.Token);
            _ = StayConnected("chat", () => Hear(chat));
            return null;
        });
    }

    public async Task Play(TimeSpan time)
    {
        long start = Stopwatch.GetTimestamp();
        // The pause is drawn before the test of the time, so the player stops early rather than
        // begin a request too late: after 58.5 of 60 seconds, a pause of 2 seconds ends the loop.
        // The next pause starts only when the answer is there, so slow services get fewer
        // requests.
        for (var pause = Pause(); Stopwatch.GetElapsedTime(start) + pause < time; pause = Pause())
        {
            await Task.Delay(pause);
            // Each case has a chance of one in six. Only saving raises the number of levels, which
            // the scores then use; it's also appended to the saved text, so that each save differs
            // from the last.
            await (random.Next(6) switch
            {
                0 => Write(),
                1 => Ask("leaderboards", "/leaderboards/players/list", new { country = "US" }),
                2 => Ask("leaderboards", "/leaderboards/players/update",
                    new { name, score1 = number % 120 + levels, score2 = 0, country = "US" }),
                3 => Ask("sync", "/sync/UpdateData",
                    new { deviceId = name, lastUpdatedAt = name, nextUpdatedAt = name, maps = new { gamedata = saved + levels++ } }),
                4 => Ask("race", "/race/Submit", new { deviceId = name, rankingId = season, name, score = levels }),
                _ => Ask("race", "/race/GetMyGroup", new { deviceId = name, rankingId = season }),
            });
        }

        TimeSpan Pause() => TimeSpan.FromSeconds(1 + random.NextDouble() * 2);
    }

    /// <summary>Sends a request. Returns the answer, or an empty object if the request failed or the answer is very long.</summary>
    async Task<JObject> Ask(string what, string path, object request)
    {
        string text = "";
        bool isGood = await Measure(what, async () =>
        {
            // A string is sent as it is, and anything else as JSON.
            using var body = new StringContent(request as string ?? Json.Compact.Write(request), Encoding.UTF8, "application/json");
            using var answer = await http.PostAsync(path, body);
            text = await answer.Content.ReadAsStringAsync();
            // An answer can have a good status and still report a failure in its text, which
            // counts as a refusal too.
            return answer.IsSuccessStatusCode && !text.StartsWith("""{"result":"failure""") ? null : $"{(int)answer.StatusCode} {text}";
        });
        // Leaderboards are long, and nobody reads them here.
        return isGood && text.Length < SavedBytes ? JObject.Parse(text) : [];
    }

    /// <summary>Measures a step. The step returns null, or the reason if it was refused.</summary>
    async Task<bool> Measure(string what, Func<Task<string?>> step)
    {
        long start = Stopwatch.GetTimestamp();
        string? refusal;
        try
        {
            refusal = await step();
        }
        catch (Exception e)
        {
            refusal = e.Message;
        }
        // Refused steps are timed as well, so a request that runs into the timeout adds about 15
        // seconds to the statistics.
        answers.Add(what, Stopwatch.GetElapsedTime(start), refusal);
        return refusal == null;
    }

    // ---- Open connections ----

    /// <summary>Writes a chat message, and waits until it comes back, as all team mates see it.</summary>
    Task Write() => Measure("chat", async () =>
    {
        string id = $"{user}-{++messages}";
        // The entry must be there before the message is sent, or the echo could arrive first and
        // be missed. The option keeps the rest of Write from running inside Hear's loop when the
        // result is set.
        var heard = unheard[id] = new(TaskCreationOptions.RunContinuationsAsynchronously);
        await chat!.Send("chat", new { _id = id, teamId = team, type = "n", userName = name, message = "One more level!" });
        // If the echo doesn't come in time, this throws, and Measure records a refusal.
        await heard.Task.WaitAsync(timeout);
        return null;
    });

    /// <summary>Waits until a connection ends. If that happens before the end of the test, it counts as a refusal.</summary>
    async Task StayConnected(string what, Func<Task> listen)
    {
        string refusal = "the connection was cut";
        try
        {
            await listen();
        }
        catch (Exception e)
        {
            refusal = e.Message;
        }
        // Dispose cancels the token first, so connections that end because of it aren't counted.
        if (!end.IsCancellationRequested) answers.Add(what, TimeSpan.Zero, refusal);
    }

    async Task Hear(EventLine line)
    {
        // The player enters the team's chat when the server asks for information. Messages of team
        // mates arrive here too, so those without this user's id are skipped. The quotes around
        // the id keep message 1 from matching message 12, and only a successful removal sets the
        // result, so a repeated echo does no harm.
        await foreach (var (what, json) in line.Events(end.Token))
            if (what == "requestInfo") await line.Send("enterTeamChat", new { teamId = team });
            else if (what == "chat" && json.Contains(user))
                foreach (var (id, heard) in unheard)
                    if (json.Contains($"\"{id}\"") && unheard.TryRemove(id, out _)) heard.SetResult();
    }

    async Task Listen(string path)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, path) { Headers = { Accept = { new("text/event-stream") } } };
        // Returns as soon as the headers are there; waiting for the whole body would mean waiting
        // for the end of the stream. The client's timeout doesn't limit the copying that follows.
        using var answer = await http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, end.Token);
        await answer.Content.CopyToAsync(Stream.Null, end.Token);
    }

    public void Dispose()
    {
        // Has to come first, so that StayConnected doesn't take the closing of the connections for
        // a cut.
        end.Cancel();
        chat?.Dispose();
        http.Dispose();
    }
}
