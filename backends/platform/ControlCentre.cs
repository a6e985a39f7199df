using System.Security.Cryptography;
using System.Text.Json;
using System.Web;
using Zephra.Engine;

namespace Zephra.Backends;

/// Tells each installation what the game's makers allow it, and brings what they send. It brings everything again and again: the game
/// remembers what it has had. All of it stands in the realtime database, too, below push/everybody or push/VID: from there games that are open
/// get it at once, and those in countries where nobody is asked for his profile.
///
///     POST /controlcentre/send   {"title": "Sorry!", "desc": "It was the storm.", "item": "thunder", "amount": "5"}
///     POST /controlcentre/allow  {"vid": "...", "userLv": 134217728}
sealed class ControlCentre : Service
{
    const int UsualUserLv = 1 << 10;

    /// Without a vid, it's for everybody.
    sealed record Message(string vid, string title, string desc, string source, string item, string amount, string url)
    {
        public Message() : this("", "", "", "", "", "", "") { }
    }

    sealed record Allowance(string vid, int userLv)
    {
        public Allowance() : this("", UsualUserLv) { }
    }

    readonly TextCipher cipher = SharedKeys.Cipher("controlCentreKey");
    readonly Shelf<Message> messages;
    readonly Shelf<Allowance> allowances;

    public ControlCentre(Backend home) : base(home, "controlcentre")
    {
        (messages, allowances) = (new(home.Store, "controlcentre message"), new(home.Store, "controlcentre allowance"));
        OnRequest("/api/v1/profile", AnswerProfile);
        OnLocal<Message>("/send", message =>
        {
            string idx = Guid.CreateVersion7().ToString("N"); // in the order of sending
            messages.Put(idx, message);
            string to = message.vid == "" ? "everybody" : message.vid;
            Home.Get<Tree>().Write(($"push/{to}/{idx}/", JsonSerializer.SerializeToNode(Row(idx, message))));
            return new { result = "success", idx };
        });
        OnLocal<Allowance>("/allow", allowance =>
        {
            allowances.Put(allowance.vid, allowance);
            return new { result = "success" };
        });
    }

    Task AnswerProfile(HttpContext http)
    {
        try
        {
            string vid = HttpUtility.ParseQueryString(cipher.Decrypt(http.Request.Query["data"]!))["vid"] ?? "";
            return http.Response.WriteAsync(cipher.Encrypt(Home.InTurn(() => Json.Compact.Write(Profile(vid)))));
        }
        catch (Exception e) when (e is FormatException or CryptographicException or ArgumentNullException)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
            return Task.CompletedTask;
        }
    }

    object Profile(string vid) => new
    {
        userLv = allowances.Find(vid)?.userLv ?? UsualUserLv,
        message = messages.All.Where(sent => sent.Value.vid == "" || sent.Value.vid == vid).Select(sent => Row(sent.Key, sent.Value)).ToArray(),
    };

    static object Row(string idx, Message message) => new
    {
        idx, title = HttpUtility.UrlEncode(message.title), desc = HttpUtility.UrlEncode(message.desc),
        message.source, message.item, message.amount, needAck = "", message.url,
    };
}
