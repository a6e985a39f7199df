using System.Net;

namespace Zephra;

/// <summary>A call whose members travel as a form, packed: for much text. They are texts, or texts by name.</summary>
public abstract record FormCall<TAnswer>(string Service, string Path) : JsonCall<TAnswer>(Service, Path)
{
    private protected override async Task<(WebRequestError Error, string? Text)> Post(string url, float patience,
        Dictionary<string, string> headers)
    {
        (headers["Content-Type"], headers["Content-Encoding"]) = ("application/x-www-form-urlencoded", "gzip");
        string form = await WebRequestHelper.Elsewhere(() =>
            string.Join('&', Members.SelectMany(static member => Fields(member.Name, member.Value))));
        return await WebRequestHelper.PostForGzip(url, form, patience, headers);
    }

    static IEnumerable<string> Fields(string name, object? value) => value switch
    {
        null => [],
        IReadOnlyDictionary<string, string> parts => parts.Select(part => Field($"{name}[{part.Key}]", part.Value)),
        _ => [Field(name, $"{value}")],
    };

    static string Field(string name, string value) => $"{WebUtility.UrlEncode(name)}={WebUtility.UrlEncode(value)}";
}
