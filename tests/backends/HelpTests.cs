/*
 * Checks the help pages as a browser would see them. The constructor swaps the static App.Browse
 * for a delegate that stores the address in `opened`; a test then has the game open a page and
 * fetches that address itself. Dispose puts the old delegate back, as it would otherwise outlive
 * the test.
 */
namespace Zephra.Backends.Tests;

public sealed class HelpTests : TestServices
{
    readonly Action<string> browse = App.Browse;
    string opened = "";

    public HelpTests() => App.Browse = address => opened = address;

    public override void Dispose()
    {
        App.Browse = browse;
        base.Dispose();
    }

    [Fact]
    public void The_studio_hears_who_needs_help_with_what()
    {
        // The first value for a key stays: after both calls the page must still show ann, with the
        // markup escaped.
        Help.SetCustomMetaData("userid", "<b>ann</b>");
        Help.SetCustomMetaData("userid", "bob");
        Stage.Until(Help.ShowHelpAsync());
        using var browser = new HttpClient();
        string page = Stage.Until(browser.GetStringAsync(opened));
        Assert.Contains($"vid: {Profile.VID}", page);
        Assert.Contains("userid: &lt;b&gt;ann&lt;/b&gt;", page);
        string action = System.Net.WebUtility.HtmlDecode(page.Split("action=\"")[1].Split('"')[0]);
        // 16 characters, a line break and 3983 dots make 4000 if the break counts as one, as in a
        // browser's text field, but 4001 as sent with \r\n.
        string longest = $"My kite is gone!\r\n{new string('.', 3983)}"; // the longest text that the page allows
        var sent = Stage.Until(browser.PostAsync(new Uri(new(opened), action), new FormUrlEncodedContent([new("text", longest)])));
        Assert.True(sent.IsSuccessStatusCode);
        string messages = Stage.Until(browser.GetStringAsync(new Uri(Backend.Address, "/help/messages")));
        Assert.Contains("My kite is gone!", messages);
        Assert.Contains(Profile.VID, messages);
    }

    [Fact]
    public void Contact_leads_straight_to_the_form()
    {
        Help.ShowContact();
        Stage.Until(() => opened != "");
        using var browser = new HttpClient();
        Assert.Contains($"id=\"{new Uri(opened).Fragment[1..]}\"", Stage.Until(browser.GetStringAsync(opened)));
    }

    [Theory]
    [InlineData(DeviceLanguage.Arabic, "lang=\"ar\" dir=\"rtl\"")]
    [InlineData(DeviceLanguage.ChineseSimplified, "lang=\"zh\"")]
    public void The_pages_speak_the_games_language(DeviceLanguage language, string words)
    {
        LocalizationHelper.Manager.ChangeLanguage(language);
        Stage.Until(Help.ShowHelpAsync());
        using var signIn = new BrowserSignIn($"{Backend.Address}signin/google/authorize", "zephra", "");
        // The pages are fetched only after this change, so they must keep the language in which
        // the game opened them.
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
        using var browser = new HttpClient();
        foreach (string page in (string[])[opened, signIn.Url])
            Assert.Contains($"<html {words}>", Stage.Until(browser.GetStringAsync(page)));
    }

    /// <summary>
    /// fr-CA is served by fr, nl is passed over for de despite its lower weight, and nl alone falls
    /// back to English.
    /// </summary>
    [Theory]
    [InlineData("fr-CA,de;q=0.8", "fr")]
    [InlineData("nl,de;q=0.8", "de")]
    [InlineData("nl", "en")]
    public void Without_the_game_the_pages_speak_the_browsers_language(string languages, string language)
    {
        using var browser = new HttpClient { DefaultRequestHeaders = { { "Accept-Language", languages } } };
        Assert.Contains($"<html lang=\"{language}\"", Stage.Until(browser.GetStringAsync(new Uri(Backend.Address, "/help/faq"))));
    }

    [Theory]
    [InlineData(Fault.Silent)]
    [InlineData(Fault.Failing)]
    [InlineData(Fault.Lying)]
    public void Without_the_service_the_games_own_pages_help(Fault fault)
    {
        Backend.Faults["help"] = fault;
        Stage.Until(Help.ShowHelpAsync());
        // This holds only if a local file was opened: the LocalPath of a web address is just its
        // path on the server.
        Assert.True(File.Exists(new Uri(opened).LocalPath));
    }
}
