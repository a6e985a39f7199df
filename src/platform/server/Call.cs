using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// A request to a service. Each is a small record with an address and the request's data:
/// <code>
/// record JoinTeam(string teamId) : TeamCall&lt;Team>("/teams/members/create");
/// var team = await Server.Ask(new JoinTeam(id));
/// </code>
/// </summary>
public abstract record Call<TAnswer>
{
    /// <summary>The names and values of the record's members, in the order of its constructor.</summary>
    internal IEnumerable<(string Name, object? Value)> Members =>
        GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Select(member => (member.Name, member.GetValue(this)));

    /// <summary>
    /// Whether all changes must be on the disk before the request is sent. Otherwise, if the program is killed right after the request, the
    /// player could lose a reward that the service no longer has, or get back the price of a purchase.
    /// </summary>
    internal virtual bool SavesFirst => false;

    /// <summary>Sends the request. Called and completed on the main thread.</summary>
    internal abstract Task<Answer<TAnswer>> Send();
}

/// <summary>
/// A request whose members are sent as JSON, together with the player's session key. The service's address and time-out are in its section
/// of the configuration. A request without members has no body.
/// </summary>
public abstract record JsonCall<TAnswer>(string Service, string Path, string AddressKey = "url") : Call<TAnswer>
{
    internal override async Task<Answer<TAnswer>> Send()
    {
        if (await Server.Address(ConfigManager.Get(Service, AddressKey, "")) is not { } root) return new(default, Trouble.Unreachable);
        Dictionary<string, string> headers = [];
        string? key = SessionKey ?? KaironHelper.SessionKey;
        if (key != null) headers["apiKey"] = key;
        float timeout = ConfigManager.Get(Service, "timeOutSec", WebRequestHelper.DefaultTimeoutSeconds);
        var (error, text) = await Post(root + Path, timeout, headers);
        if (!Server.IsExpired(error, text)) return await WebRequestHelper.Elsewhere(() => Read(error, text));
        KaironHelper.SetSessionExpire(key);
        return new(default, Trouble.Expired);
    }

    /// <summary>The session key of another account, or a developer's key. Null for the player's current account.</summary>
    internal string? SessionKey { get; init; }

    private protected virtual Task<(WebRequestError Error, string? Text)> Post(string url, float timeout,
        Dictionary<string, string> headers)
    {
        headers["Content-Type"] = "application/json";
        return WebRequestHelper.Post(url, Body(), timeout, headers);
    }

    internal virtual string Body()
    {
        var members = new JObject();
        foreach (var (name, value) in Members) members[name] = value == null ? JValue.CreateNull() : JToken.FromObject(value);
        return members.Count > 0 ? members.ToString(Formatting.None) : "";
    }

    /// <summary>Whether the "result" in an answer means success. The result is empty if the answer has none.</summary>
    protected virtual bool IsSuccess(string result) => result is "" or "success";

    internal Answer<TAnswer> Read(WebRequestError error, string? text)
    {
        if (error.isNetworkError) return new(default, Trouble.Unreachable, error.text!);
        if (error.IsError) return new(default, Trouble.Damaged, error.text!);
        try
        {
            var all = Json.ReadTree(text ?? "");
            var value = Json.Compact.Read<TAnswer>(all);
            string result = (string?)all["result"] ?? "", reason = (string?)all["reason"] ?? "";
            return IsSuccess(result) ? new(value) : new(value, Trouble.Refused, reason != "" ? reason : result);
        }
        catch (Exception e)
        {
            Debugger.Warning($"{typeof(TAnswer).Name}: {e.Message}");
            return new(default, Trouble.Damaged, e.Message);
        }
    }
}
