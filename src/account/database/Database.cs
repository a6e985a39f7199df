namespace Zephra;

/// <summary>
/// The realtime database: a tree of values in which players see each other's changes at once. A node has a path, such as "user_list/ann".
/// Reading it returns everything below it as an object of the type that the caller wants. A player can only write his own nodes.
/// <code>
/// await Database.Write($"user_list/{me}/name", "Ann");
/// var ann = await Database.Read&lt;User>("user_list/ann");
/// using var line = Database.Listen&lt;Dictionary&lt;string, Row>>("groups/7", rows => Show(rows ?? []));
/// </code>
/// </summary>
public static class Database
{
    /// <summary>How often a change is tried again if somebody else has changed the node in between.</summary>
    const int MaxTries = 20;

    static readonly PerRun<string?> url = new();

    /// <summary>The database's address. By default it comes from the configuration.</summary>
    public static string Url { get => url.Value ?? ConfigManager.Get("database", "url", ""); set => url.Value = value; }

    /// <summary>Reads a node. If there's no such node, the answer is a success without a value.</summary>
    public static async Task<Answer<T>> Read<T>(string path) => Parse<T>(await Server.Ask(new NodeCall(HttpMethod.Get, path)));

    /// <summary>Writes a node, or deletes it if the value is null. Returns false if that isn't possible now.</summary>
    public static async Task<bool> Write(string path, object? value) =>
        (await Server.Ask(new NodeCall(HttpMethod.Put, path, value))).IsGood;

    /// <summary>Writes several values below a node at once. Their names can be paths.</summary>
    public static async Task<bool> Update(string path, IReadOnlyDictionary<string, object?> values) =>
        (await Server.Ask(new NodeCall(HttpMethod.Patch, path, values))).IsGood;

    /// <summary>
    /// Changes a node's value safely, however many players do so at the same time, and returns the new value. The function gets the current
    /// value, and may be called several times. If it returns that value, nothing is written.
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
    /// Calls back with the node's value, now and after each change, until the result is disposed. If the connection is lost, it's opened
    /// again; `connected` is called for each new one.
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
