namespace Zephra.Tools;

/// <summary>The page on which a player signs in: whatever network it belongs to, he says there that he's the same person.</summary>
static class PlayersBrowser
{
    public static void Open(string page) => Task.Run(async () =>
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
