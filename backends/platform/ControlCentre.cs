using System.Collections.Specialized;
using System.Security.Cryptography;
using System.Text.Json;
using System.Web;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>
/// Tells each installation of the game its rights, such as those of a developer, and delivers messages from the studio. An installation is
/// known by its VID. Each answer has all messages: the game itself skips messages that it has used, and messages to everybody that are
/// older than its first start. The messages are also in the realtime database, below push/everybody or push/VID. From there, running games
/// get them at once. In some countries, games request no profile from this service, and get messages only from the database.
/// <code>
/// POST /controlcentre/send   {"title": "Sorry!", "desc": "It was the storm.", "item": "thunder", "amount": "5"}
/// POST /controlcentre/allow  {"vid": "...", "userLv": 134217728}
/// POST /controlcentre/cap    {"adtype": "video", "cap": 12.5}
/// </code>
/// </summary>
sealed class ControlCentre : Service
{
    const int UsualUserLv = 1 << 10;

    /// <summary>A message without a vid is for everybody.</summary>
    sealed record Message(string vid, string title, string desc, string source, string item, string amount, string url, DateTime sent)
    {
        public Message() : this("", "", "", "", "", "", "", default) { }
    }

    sealed record Allowance(string vid, int userLv)
    {
        public Allowance() : this("", UsualUserLv) { }
    }

    /// <summary>The highest eCPM (income from a thousand views) that counts for a type of ad, whatever its network reports.</summary>
    sealed record Cap(string adtype, double cap)
    {
        public Cap() : this("", 0) { }
    }

    readonly TextCipher cipher = SharedKeys.Cipher("controlCentreKey");
    readonly Shelf<Message> messages;
    readonly Shelf<Allowance> allowances;
    readonly Shelf<Cap> caps;

    public ControlCentre(Backend backend) : base(backend, "controlcentre")
    {
        messages = new(backend.Store, "controlcentre message");
        allowances = new(backend.Store, "controlcentre allowance");
        caps = new(backend.Store, "controlcentre cap");
        OnQuery("/api/v1/profile", query => cipher.Encrypt(Json.Compact.Write(Profile(query["vid"] ?? ""))));
        OnQuery("/api/v1/ecpm_cap", query => caps.Find(query["adtype"] ?? "") is { cap: var cap } ? Json.Compact.Write(cap) : "none");
        OnDeveloper<Message>("/send", message =>
        {
            string idx = $"{Guid.CreateVersion7():N}"; // begins with the time, so messages stay in order
            var stored = messages.Put(idx, message with { sent = UtcNow });
            string to = message.vid == "" ? "everybody" : message.vid;
            Backend.Get<Tree>().Write(($"push/{to}/{idx}/", JsonSerializer.SerializeToNode(Row(idx, stored))));
            return new { result = "success", idx };
        });
        OnDeveloperCommand<Allowance>("/allow", allowance => allowances.Put(allowance.vid, allowance));
        OnDeveloperCommand<Cap>("/cap", cap => caps.Put(cap.adtype, cap));
    }

    /// <summary>Adds a handler for requests whose query is encrypted.</summary>
    void OnQuery(string path, Func<NameValueCollection, string> answer) => OnRequest(path, http =>
    {
        try
        {
            var query = HttpUtility.ParseQueryString(cipher.Decrypt(http.Request.Query["data"]!));
            return http.Response.WriteAsync(Backend.InTurn(() => answer(query)));
        }
        catch (Exception e) when (e is FormatException or CryptographicException or ArgumentNullException)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
            return Task.CompletedTask;
        }
    });

    object Profile(string vid) => new
    {
        userLv = allowances.Find(vid)?.userLv ?? UsualUserLv,
        message = messages.All.Where(sent => sent.Value.vid == "" || sent.Value.vid == vid)
            .Select(sent => Row(sent.Key, sent.Value)).ToArray(),
    };

    static object Row(string idx, Message message) => new
    {
        idx, title = HttpUtility.UrlEncode(message.title), desc = HttpUtility.UrlEncode(message.desc),
        message.source, message.item, message.amount, needAck = "", message.url,
        sentToAll = message.vid == "" ? message.sent : (DateTime?)null,
    };
}
