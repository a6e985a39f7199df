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
    public void The_makers_hear_who_needs_help_with_what()
    {
        Help.SetCustomMetaData("userid", "<b>ann</b>");
        Help.SetCustomMetaData("userid", "bob");
        Stage.Until(Help.ShowHelpAsync());
        using var browser = new HttpClient();
        string page = Stage.Until(browser.GetStringAsync(opened));
        Assert.Contains($"vid: {Profile.VID}", page);
        Assert.Contains("userid: &lt;b&gt;ann&lt;/b&gt;", page);
        string action = System.Net.WebUtility.HtmlDecode(page.Split("action=\"")[1].Split('"')[0]);
        string longest = $"My kite is gone!\r\n{new string('.', 3983)}"; // that the page lets him write
        var sent = Stage.Until(browser.PostAsync(new Uri(new(opened), action), new FormUrlEncodedContent([new("text", longest)])));
        Assert.True(sent.IsSuccessStatusCode);
        string messages = Stage.Until(browser.GetStringAsync(new Uri(Backend.Address, "/help/messages")));
        Assert.Contains("My kite is gone!", messages);
        Assert.Contains(Profile.VID, messages);
    }

    [Fact]
    public void Who_wants_to_write_finds_the_form_at_once()
    {
        Help.ShowContact();
        Stage.Until(() => opened != "");
        using var browser = new HttpClient();
        Assert.Contains($"id=\"{new Uri(opened).Fragment[1..]}\"", Stage.Until(browser.GetStringAsync(opened)));
    }

    [Theory]
    [InlineData(Fault.Silent)]
    [InlineData(Fault.Failing)]
    [InlineData(Fault.Lying)]
    public void Without_the_service_the_games_own_pages_help(Fault fault)
    {
        Backend.Faults["help"] = fault;
        Stage.Until(Help.ShowHelpAsync());
        Assert.True(File.Exists(new Uri(opened).LocalPath));
    }
}
