namespace Zephra.Tools;

/// <summary>The page on which a player signs in: whatever network it belongs to, he says there that he's the same person.</summary>
static class PlayersBrowser
{
    static Task visit = Task.CompletedTask;

    public static bool IsBusy => !visit.IsCompleted;

    public static void Open(string page) => visit = Task.Run(async () =>
    {
        using var browser = new HttpClient();
        try
        {
            await browser.PostAsync(page, new FormUrlEncodedContent([new("person", "marisol")]));
        }
        catch (HttpRequestException)
        {
            // without a network there's no page
        }
    });
}
