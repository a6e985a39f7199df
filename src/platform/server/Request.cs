namespace Zephra;

/// <summary>For callers that only need the text of an answer.</summary>
public static class Request
{
    const float TimeoutSeconds = 15;

    /// <summary>
    /// Sends a GET request, and calls back with the answer's text. If there's no answer, that is logged, and the callback isn't called.
    /// </summary>
    public static void GET(string url, Action<string>? callback = null)
    {
        Get().Forget();

        async Task Get()
        {
            var (error, text) = await WebRequestHelper.Get(url, TimeoutSeconds);
            if (error.isNetworkError) Debugger.Error($"Request.Get {url} : {error.text}");
            else callback?.Invoke(text!);
        }
    }
}
