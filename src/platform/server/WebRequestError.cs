namespace Zephra;

/// <summary>How a request failed; no text means that it didn't.</summary>
public readonly record struct WebRequestError(bool isNetworkError, bool isHttpError, string? text)
{
    public static readonly WebRequestError Timeout = new(true, false, "timeout"), Canceled = new(true, false, "canceled");

    public bool IsError => text != null;
}
