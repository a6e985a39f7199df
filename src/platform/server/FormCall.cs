/*
 * Replaces the posting step of a JSON call: the members become form fields, which are then
 * compressed, both off the main thread.
 */
namespace Zephra;

/// <summary>A request whose members are sent as a compressed form, for long texts.</summary>
public abstract record FormCall<TAnswer>(string Service, string Path) : JsonCall<TAnswer>(Service, Path)
{
    private protected override async Task<(WebRequestError Error, string? Text)> Post(string url, float timeout,
        Dictionary<string, string> headers)
    {
        (headers["Content-Type"], headers["Content-Encoding"]) = ("application/x-www-form-urlencoded", "gzip");
        // The dictionary becomes a JSON object first, so a null member leaves no field, and a list
        // member a yields a[0], a[1], with percent-encoded brackets.
        string form = await WebRequestHelper.Elsewhere(() =>
            Members.ToDictionary(member => member.Name, member => member.Value).ToUriString());
        return await WebRequestHelper.PostForGzip(url, form, timeout, headers);
    }
}
