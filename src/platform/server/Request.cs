namespace Zephra;

/// <summary>For whoever only wants to hear an answer, whatever it says.</summary>
public static class Request
{
    const float Patience = 15;

    /// <summary>Where nobody answers, a line in the log says so, and nothing is called.</summary>
    public static void GET(string url, Action<string>? callback = null)
    {
        Get().Forget();

        async Task Get()
        {
            var (error, text) = await WebRequestHelper.Get(url, Patience);
            if (error.isNetworkError) Debugger.Error($"Request.Get {url} : {error.text}");
            else callback?.Invoke(text!);
        }
    }
}
