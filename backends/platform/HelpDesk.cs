using System.Net;
using Zephra.Engine;

namespace Zephra.Backends;

/// <summary>The help pages, with a form by which players write to the studio. Developers read the messages at GET /help/messages.</summary>
sealed class HelpDesk : Service
{
    const int MaxVisits = 1000, MaxValues = 50, MaxMessageLength = 4000, MaxValueLength = 200, MaxMessages = 10_000;

    sealed record VisitParam(Dictionary<string, string>? metaData)
    {
        public VisitParam() : this([]) { }
    }

    sealed record Message(DateTime time, string text, Dictionary<string, string> metaData);

    readonly Shelf<Message> messages;

    /// <summary>
    /// The data that games have sent about their players when they opened the pages, by a random key in the page's address.
    /// </summary>
    readonly Dictionary<string, Dictionary<string, string>> visits = [];

    public HelpDesk(Backend backend) : base(backend, "help")
    {
        messages = new(backend.Store, "help message");
        On<VisitParam>("/visit", request =>
        {
            if (visits.Count == MaxVisits) visits.Clear();
            string visit = Sessions.Secret();
            visits[visit] = (request.metaData ?? []).Take(MaxValues).DistinctBy(pair => Text(pair.Key, MaxValueLength))
                .ToDictionary(pair => Text(pair.Key, MaxValueLength), pair => Text(pair.Value, MaxValueLength));
            return new { visit };
        });
        OnRequest("/faq", http => Show(http, Page(http, "FAQ").Replace("<!-- contact -->", Page(http, "contact")
            .Replace("{action}", $"message{WebUtility.HtmlEncode(http.Request.QueryString.Value)}")
            .Replace("{longest}", $"{MaxMessageLength}")
            .Replace("{known}", Known(http)))));
        OnRequest("/message", TakeMessage);
        OnDeveloper<object>("/messages", _ => messages.All.Select(message => message.Value).ToArray());
    }

    Dictionary<string, string> MetaDataOf(HttpContext http) =>
        Backend.InTurn(() => visits.GetValueOrDefault($"{http.Request.Query["visit"]}") ?? []);

    /// <summary>Returns a list of the player's data for the page, so that the player sees what is sent along with the message.</summary>
    string Known(HttpContext http) => string.Concat(MetaDataOf(http).Where(pair => pair.Value != "")
        .Select(pair => $"<li>{WebUtility.HtmlEncode($"{pair.Key}: {pair.Value}")}</li>"));

    async Task TakeMessage(HttpContext http)
    {
        // Makes each line break one character, as browsers count it.
        string text = $"{(await ReadForm(http.Request))["text"]}".Trim().ReplaceLineEndings("\n");
        if (text.Length is 0 or > MaxMessageLength)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        var metaData = MetaDataOf(http);
        Backend.InTurn(() =>
        {
            if (messages.All.Count == MaxMessages) messages.Remove(messages.All.MinBy(message => message.Value.time).Key);
            messages.Put($"{Guid.CreateVersion7():N}", new(UtcNow, text, metaData));
        });
        await Show(http, Page(http, "thanks"));
    }
}
