using System.Net;

namespace Zephra;

/// <summary>How a request failed; no text means that it didn't.</summary>
public readonly record struct WebRequestError(bool isNetworkError, bool isHttpError, string? text, HttpStatusCode status = default)
{
    public static readonly WebRequestError Timeout = new(true, false, "timeout"), Canceled = new(true, false, "canceled");

    public bool IsError => text != null;

    /// <summary>The service has heard the request and will never take it. One that came too slowly or too often may come again.</summary>
    public bool IsRefusal => status is >= HttpStatusCode.BadRequest and < HttpStatusCode.InternalServerError
        and not (HttpStatusCode.RequestTimeout or HttpStatusCode.TooManyRequests);
}
