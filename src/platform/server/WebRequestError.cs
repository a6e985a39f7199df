using System.Net;

namespace Zephra;

/// <summary>The way in which a request has failed. The text is null if it hasn't failed.</summary>
public readonly record struct WebRequestError(bool isNetworkError, bool isHttpError, string? text, HttpStatusCode status = default)
{
    public static readonly WebRequestError Timeout = new(true, false, "timeout"), Canceled = new(true, false, "canceled");

    public bool IsError => text != null;

    /// <summary>
    /// Whether the service has refused the request for good. A request that was too slow or too frequent may be sent again.
    /// </summary>
    public bool IsRefusal => status is >= HttpStatusCode.BadRequest and < HttpStatusCode.InternalServerError
        and not (HttpStatusCode.RequestTimeout or HttpStatusCode.TooManyRequests);
}
