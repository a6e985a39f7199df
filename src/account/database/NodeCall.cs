namespace Zephra;

/// <summary>
/// A request to the realtime database. With the tag of an earlier answer, the request only succeeds if the node hasn't changed since that
/// answer.
/// </summary>
public sealed record NodeCall(HttpMethod Method, string Path, object? Value = null, string Tag = "") : Call<NodeCall.Node>
{
    /// <summary>
    /// A node as JSON. If `IsLate` is true, somebody else has changed the node first. Then nothing was written, and the JSON is the node's
    /// current value.
    /// </summary>
    public sealed record Node(string Json, string Tag = "", bool IsLate = false);

    /// <summary>Returns a node's address, or null while the game has no database, or no token for it.</summary>
    internal static async Task<string?> Address(string path) =>
        await Server.Address(Database.Url) is { } root && await FirebaseAuthHelper.GetToken() is { } token
            ? $"{root}/{string.Join('/', path.Split('/').Select(Uri.EscapeDataString))}.json?auth={token}" : null;

    internal override async Task<Answer<Node>> Send()
    {
        if (await Address(Path) is not { } address) return new(default, Trouble.Unreachable, "not signed in");
        var headers = new Dictionary<string, string> { ["Content-Type"] = "application/json", ["X-Firebase-ETag"] = "true" };
        if (Tag != "") headers["If-Match"] = Tag;
        string? body = Method == HttpMethod.Get ? null : Engine.Json.Compact.Write(Value);
        var (error, text, known) = await WebRequestHelper.Ask(Method, address, body, WebRequestHelper.DefaultTimeoutSeconds, headers);
        if (Server.IsExpired(error, text)) FirebaseAuthHelper.SignOut();
        string tag = known?.GetValueOrDefault("ETag") ?? "";
        if (error.IsError && tag == "") return new(default, error.isNetworkError ? Trouble.Unreachable : Trouble.Refused, error.text!);
        return new(new(text!, tag, error.IsError));
    }
}
