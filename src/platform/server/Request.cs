namespace Zephra;

/// <summary>Sends GET requests for callers that only need the text of the answer.</summary>
public static class Request
{
    /// <summary>Calls back with the text of the answer. If there's no answer, only logs an error.</summary>
    public static void GET(string url, Action<string>? callback = null)
    {
        Get().Forget();

        async Task Get()
        {
            var (error, text) = await WebRequestHelper.Get(url, WebRequestHelper.DefaultTimeoutSeconds);
            if (error.isNetworkError) Debugger.Error($"Request.Get {url} : {error.text}");
            else callback?.Invoke(text!);
        }
    }
}
