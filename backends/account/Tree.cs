using System.Net.ServerSentEvents;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading.Channels;

namespace Zephra.Backends;

/// <summary>
/// The realtime database: one JSON tree in which every node has an address, such as /database/user_list/ann.json?auth=TOKEN. GET reads a
/// node, PUT replaces it, PATCH replaces some nodes below it, DELETE removes it. With an ETag in If-Match, a write only counts if the node
/// hasn't changed since. Otherwise the answer is 412 with the current value. GET with Accept: text/event-stream sends the node, and then
/// each of its changes. On the disk, each value that isn't an object is a row with its path. Paths end with a slash, so that a node and
/// everything below it are one range of rows.
/// </summary>
sealed class Tree : Service
{
    /// <summary>
    /// The most changes that may wait for a slow listener. With more, its connection is closed. It gets the whole node when it connects
    /// again.
    /// </summary>
    const int MaxUnsent = 256;

    /// <summary>The most that one request can write, in characters.</summary>
    const int MaxValueLength = 10_000;

    /// <summary>The most that a player can store below one writable node, in characters: other players' games load it.</summary>
    const int MaxNodeLength = 40_000;

    /// <summary>The most keys that a path may have.</summary>
    const int Deepest = 32;

    static readonly TimeSpan signOfLife = TimeSpan.FromSeconds(30);

    /// <summary>The paths at which the players' entries are: in the game's own database, and in each developers' database.</summary>
    static readonly string[] users = [.. new[] { "", "TEST_DB", "TEST_DB2", "TEST_DB3" }.Select(UsersAt)];

    /// <summary>The node that tells which players are connected.</summary>
    const string Presence = "connected";

    static readonly string[] teams = [.. users.Select(path => path.Replace("user_list", "team_list"))];

    /// <summary>
    /// Players may read these nodes and everything below them, but can't list the keys above them: the studio's messages to a single player
    /// are below a key that only this player knows. In the paths, * stands for any key, + for a key that exists already, $user for the
    /// player's id, and $chat for the chat of the player's team.
    /// </summary>
    static readonly string[][] readable = Rules([.. users.Concat(teams).Select(path => $"{path}/*"),
        .. users.Select(path => path.Replace("user_list", "chat_list") + "/$chat"),
        "new_starleague/*/groups/*", "new_starleague/*/info/current_group/*", "push/*"]);

    /// <summary>Players may write these nodes and everything below them.</summary>
    static readonly string[][] writable = Rules([.. users.Select(path => $"{path}/$user"),
        .. teams.Select(path => $"{path}/+/members/$user/user_name"),
        "new_starleague/*/groups/+/$user", "new_starleague/*/info/current_group/*"]);

    static string[][] Rules(string[] paths) => Array.ConvertAll(paths, path => path.Split('/'));

    /// <summary>
    /// Raised within Backend.InTurn before a player's request for a node is answered, with the node's path. Services use it to write data
    /// only when somebody asks for it.
    /// </summary>
    public event Action<string>? Reading;

    /// <summary>Whether a value that a player writes is harmless to the others who read it. The path ends with a slash.</summary>
    public Func<string, JsonNode?, bool> IsValid { get; set; } = (_, _) => true;

    readonly List<(string User, string Path, ChannelWriter<SseItem<string>> Line)> listeners = [];

    public Tree(Backend backend) : base(backend, "database")
    {
        backend.Store.Run("CREATE TABLE IF NOT EXISTS tree (path TEXT PRIMARY KEY, value TEXT NOT NULL) WITHOUT ROWID");
        Write(($"{Presence}/", null));
        OnRequest("*", Serve);
        backend.Every(signOfLife, () => listeners.ForEach(listener => listener.Line.TryWrite(new("null", "keep-alive"))));
    }

    async Task Serve(HttpContext http)
    {
        var (request, answer) = (http.Request, http.Response);
        string path = Clean(request.Path.Value![(Name.Length + 1)..].Replace(".json", ""));
        if (Caller.Of(http).User is not { } user) await Backend.RefuseKey(http);
        else if (AllowedNode(readable, user, path) == null) answer.StatusCode = StatusCodes.Status403Forbidden;
        else if (request.Headers.Accept == "text/event-stream")
        {
            using var share = Backend.RateLimits.Listen(Caller.Of(http));
            await TypedResults.ServerSentEvents(Listen(user, path, http.RequestAborted)).ExecuteAsync(http);
        }
        else
            try
            {
                await Answer(http, user, path, Changes(request.Method, path, request.Method == "GET" ? "" : await Read(request)));
            }
            catch (Exception e) when (e is JsonException or ArgumentException) // an ArgumentException if a JSON object has a name twice
            {
                answer.StatusCode = StatusCodes.Status400BadRequest;
            }
    }

    /// <summary>
    /// Makes the changes, and answers with the value at the path. With an If-Match header, nothing is changed if the value isn't the
    /// expected one.
    /// </summary>
    Task Answer(HttpContext http, string user, string path, (string Path, JsonNode? Value)[] changes)
    {
        var answer = http.Response;
        string? expected = http.Request.Headers.IfMatch;
        string json = Backend.InTurn(() =>
        {
            Reading?.Invoke(path);
            string now = Json(Read(path));
            if (expected != null && expected != Tag(now)) answer.StatusCode = StatusCodes.Status412PreconditionFailed;
            else if (changes.Length > 0)
            {
                Check(user, changes);
                Write(changes);
                return Json(Read(path));
            }
            return now;
        });
        answer.Headers.ETag = Tag(json);
        answer.ContentType = "application/json";
        return answer.WriteAsync(json);
    }

    /// <summary>Throws an exception if the player may not make these changes, or if they would take too much room.</summary>
    void Check(string user, (string Path, JsonNode? Value)[] changes)
    {
        string[] nodes = [.. changes.Select(change => AllowedNode(writable, user, change.Path)
            ?? throw new BadHttpRequestException("It isn't the player's", StatusCodes.Status403Forbidden)).Distinct()];
        if (!Array.TrueForAll(changes, change => IsValid(change.Path, change.Value))) throw new JsonException();
        int room = MaxNodeLength - changes.Sum(change => Json(change.Value).Length);
        if (changes.Any(change => change.Value != null) && nodes.Any(node => Json(Read(node)).Length > room))
            throw new JsonException();
    }

    static (string Path, JsonNode? Value)[] Changes(string method, string path, string text)
    {
        if (text.Length > MaxValueLength) throw new JsonException();
        return method switch
        {
            "GET" => [],
            "DELETE" => [(path, null)],
            "PUT" => [(path, JsonNode.Parse(text))],
            "PATCH" when JsonNode.Parse(text) is JsonObject parts => [.. parts.Select(part => (path + Clean(part.Key), part.Value))],
            _ => throw new JsonException(),
        };
    }

    /// <summary>Returns the path of the node that a rule allows: the given path, or one above it. Null if no rule allows it.</summary>
    string? AllowedNode(string[][] rules, string user, string path)
    {
        string[] keys = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        var allowing = Array.Find(rules, rule => rule.Length <= keys.Length && rule.Index().All(part => Matches(part.Item, part.Index)));
        return allowing == null ? null : First(allowing.Length);

        bool Matches(string part, int i) => part switch
        {
            "*" => true,
            "+" => Has(First(i + 1)),
            "$user" => keys[i] == user,
            "$chat" => IsInChat(user, First(i - 1), keys[i]),
            _ => keys[i] == part,
        };

        string First(int count) => Clean(string.Join('/', keys[..count]));
    }

    /// <summary>
    /// Whether a chat is that of the player's team. Players themselves write which team they're in, so the team's list of members must
    /// contain the player, too.
    /// </summary>
    bool IsInChat(string user, string database, string chat)
    {
        if ($"{Read($"{database}user_list/{user}/team_id/")}" is not { Length: > 0 } team || team.Contains('/')) return false;
        string entry = $"{database}team_list/{team}";
        return Read($"{entry}/members/{user}/user_id/") != null && $"{Read($"{entry}/chat_id/")}" == chat;
    }

    static string Clean(string path) => string.Concat(path.Split('/', StringSplitOptions.RemoveEmptyEntries).Select(key => key + "/"));

    static string Json(JsonNode? value) => value?.ToJsonString() ?? "null";

    static string Tag(string json) => $"\"{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(json)), 0, 16)}\"";

    // ---- Listeners ----

    async IAsyncEnumerable<SseItem<string>> Listen(string user, string path, [EnumeratorCancellation] CancellationToken gone)
    {
        var line = Channel.CreateBounded<SseItem<string>>(MaxUnsent);
        Backend.InTurn(() =>
        {
            Reading?.Invoke(path);
            Tell(line, "", Read(path));
            listeners.Add((user, path, line));
        });
        try
        {
            await foreach (var change in line.Reader.ReadAllAsync(gone))
            {
                await Backend.Store.Saved();
                yield return change;
            }
        }
        finally
        {
            Backend.InTurn(() =>
            {
                listeners.Remove((user, path, line));
                if (!IsListening(user)) Write(($"{Presence}/{user}/", null));
            });
        }
    }

    bool IsListening(string user) => listeners.Exists(listener => listener.User == user);

    /// <summary>Marks a player whose game is listening as connected, until it stops. Returns the path of the node that says so.</summary>
    public string ShowPresence(string user)
    {
        string path = $"{Presence}/{user}/";
        if (IsListening(user)) Write((path, true));
        return path;
    }

    static void Tell(ChannelWriter<SseItem<string>> line, string path, JsonNode? value)
    {
        var change = $$"""{"path":{{JsonSerializer.Serialize("/" + path.TrimEnd('/'))}},"data":{{Json(value)}}}""";
        if (!line.TryWrite(new(change, "put"))) line.TryComplete();
    }

    // ---- The tree, for other services too ----

    /// <summary>Whether there's a database with this name. The game's own database has no name, the others are developers'.</summary>
    public static bool HasUsers(string? database) => users.Contains(UsersAt(database));

    public static string UsersAt(string? database) => string.IsNullOrEmpty(database) ? "user_list" : $"test_dbs/{database}/user_list";

    /// <summary>
    /// Reads a node with everything below it. Null if it doesn't exist. The path ends with a slash. Call this within InTurn.
    /// </summary>
    public JsonNode? Read(string path)
    {
        var all = new JsonObject();
        foreach (var (rowPath, json) in Backend.Store.Rows("SELECT path, value FROM tree WHERE path >= $1 AND path < $2",
            row => (row.GetString(0), row.GetString(1)), path, After(path)))
        {
            var keys = rowPath[path.Length..].Split('/', StringSplitOptions.RemoveEmptyEntries);
            var value = JsonNode.Parse(json);
            if (keys.Length == 0) return value;
            var node = all;
            foreach (var key in keys[..^1]) node = (JsonObject)(node[key] ??= new JsonObject());
            node[keys[^1]] = value;
        }
        return all.Count > 0 ? all : null;
    }

    bool Has(string path) =>
        Backend.Store.Rows("SELECT 1 FROM tree WHERE path >= $1 AND path < $2 LIMIT 1", _ => true, path, After(path)).Count > 0;

    /// <summary>Writes all changes or none. Null removes a node.</summary>
    public void Write(params (string Path, JsonNode? Value)[] changes)
    {
        Backend.Store.Together(() =>
        {
            foreach (var (path, value) in changes)
            {
                Backend.Store.Run("DELETE FROM tree WHERE path >= $1 AND path < $2", path, After(path));
                Insert(path, value);
            }
        });
        Backend.Store.WhenCommitted(() =>
        {
            foreach (var (path, value) in changes)
                foreach (var (_, node, line) in listeners)
                    if (path.StartsWith(node)) Tell(line, path[node.Length..], value);
                    else if (node.StartsWith(path)) Tell(line, "", Read(node));
        });
    }

    void Insert(string path, JsonNode? value)
    {
        if (value is JsonObject parts)
            foreach (var (key, part) in parts)
                Insert(key != "" && !key.Contains('/') ? $"{path}{key}/" : throw new JsonException(), part);
        else if (path.Count(letter => letter == '/') > Deepest) throw new JsonException();
        else if (value != null)
        {
            // Removes plain values further up the path: a plain value can't have nodes below it.
            for (int end = path.Length - 1; end > 0;)
            {
                end = path.LastIndexOf('/', end - 1);
                Backend.Store.Run("DELETE FROM tree WHERE path = $1", path[..(end + 1)]);
            }
            Backend.Store.Run("INSERT INTO tree VALUES ($1, $2)", path, value.ToJsonString());
        }
    }

    /// <summary>Returns the first path that sorts after the node and everything below it.</summary>
    static string After(string path) => path == "" ? "\U0010FFFF" : path[..^1] + (char)('/' + 1);

    public override void Forget(string user) => Write([.. users.Select(path => ($"{path}/{user}/", (JsonNode?)null))]);
}
