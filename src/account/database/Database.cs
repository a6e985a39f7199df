namespace Zephra;

/// <summary>
/// The realtime database: a tree of values in which players see each other's changes at once. A node has a path, such as "user_list/ann".
/// Reading it returns everything below it as an object of the type that the caller wants. Players can only write some nodes, such as their
/// own entry in "user_list".
/// <code>
/// await Database.Write($"user_list/{me}/name", "Ann");
/// var ann = await Database.Read&lt;User>("user_list/ann");
/// using var line = Database.Listen&lt;Dictionary&lt;string, Row>>("groups/7", rows => Show(rows ?? []));
/// </code>
/// </summary>
public static class Database
{
    /// <summary>The number of tries to change a node. A try fails if somebody else has changed the node since it was read.</summary>
    const int MaxTries = 20;

    static readonly PerRun<string?> url = new();

    /// <summary>The database's address. By default it comes from the configuration.</summary>
    public static string Url { get => url.Value ?? ConfigManager.Get("database", "url", ""); set => url.Value = value; }

    /// <summary>Reads a node. If there's no such node, the answer has no value, and its Trouble is None.</summary>
    public static async Task<Answer<T>> Read<T>(string path) => Parse<T>(await Server.Ask(new NodeCall(HttpMethod.Get, path)));

    /// <summary>Writes a node. A value of null deletes it. Returns false if the node can't be written now.</summary>
    public static async Task<bool> Write(string path, object? value) =>
        (await Server.Ask(new NodeCall(HttpMethod.Put, path, value))).IsGood;

    /// <summary>Writes several values below a node at once. Their names can be paths.</summary>
    public static async Task<bool> Update(string path, IReadOnlyDictionary<string, object?> values) =>
        (await Server.Ask(new NodeCall(HttpMethod.Patch, path, values))).IsGood;

    /// <summary>
    /// Changes a node's value, even while other players change it, too, and returns the new value. The function gets the current value, and
    /// is called again if another player was faster. If the function returns the value unchanged, nothing is written.
    /// </summary>
    public static async Task<Answer<T>> Change<T>(string path, Func<T?, T?> change)
    {
        var now = await Server.Ask(new NodeCall(HttpMethod.Get, path));
        for (int tries = 0; tries < MaxTries; tries++)
        {
            var (value, trouble, reason) = Parse<T>(now);
            if (trouble != Trouble.None) return new(default, trouble, reason);
            var changed = change(value);
            if (Json.Compact.Write(changed) == now.Value!.Json) return new(value);
            now = await Server.Ask(new NodeCall(HttpMethod.Put, path, changed, now.Value.Tag));
            if (now.Value?.IsLate != true) return Parse<T>(now);
        }
        return new(default, Trouble.Refused, "others are always faster");
    }

    /// <summary>
    /// Calls `changed` with the node's value, once at first and then after each change, until the result is disposed. A lost connection is
    /// opened again. `connected` is called for each new connection.
    /// </summary>
    public static IDisposable Listen<T>(string path, Action<T?> changed, Action? connected = null) => new NodeListener(path, json =>
    {
        if (Parse<T>(new(new(json))) is { Trouble: Trouble.None } known) changed(known.Value);
    }, connected);

    static Answer<T> Parse<T>(Answer<NodeCall.Node> node)
    {
        if (!node.IsGood) return new(default, node.Trouble, node.Reason);
        if (node.Value.Json == "null") return new(default);
        return Json.Compact.TryRead(node.Value.Json, out T? value, out string error) ? new(value) : new(default, Trouble.Damaged, error);
    }
}
