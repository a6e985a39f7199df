/*
 * Checks how the game learns of a newer version from the services, offers it and holds the player
 * back. Suggest puts a release and its priority on the services; Publish then also runs the game's
 * check to its end. A test that needs the check still pending, or run by the game's own start,
 * therefore calls Suggest alone. Priority 3 gives an offer that can be closed, 5 one that can't.
 * The outcome is kept in static members of StoreUpdateChecker, which the tests read afterwards.
 */
namespace Zephra.Backends.Tests;

public sealed class UpdateTests : TestServices
{
    const string Page = "https://zephra.example/get";

    public UpdateTests()
    {
        Startup.Register();
        SystemNetwork.IsAvailable = true; // also on a computer without a network
    }

    void Publish(int priority, string page)
    {
        Suggest(priority, page);
        Stage.Until(StoreUpdateChecker.InitializeAsync());
    }

    void Suggest(int priority, string page)
    {
        // One above the running version, so the release counts as newer. A second call in the same
        // test gives the same number with another page.
        int code = NativeInterface.GetBundleVersionCode() + 1;
        Post("/releases/publish", new { versionCode = code, page });
        string suggestions = $$"""[{"versionCode": {{code}}, "updatePriority": {{priority}}}]""";
        Post("/remoteconfig/set", new { key = "version_suggestions", value = suggestions });
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(5, false)]
    public void A_newer_version_is_offered_once_and_opens_where_it_can_be_had(int priority, bool canClose)
    {
        var (browse, opened) = (App.Browse, "");
        App.Browse = address => opened = address;
        Publish(priority, Page);
        var offer = StoreUpdateChecker.Offer();
        Stage.Seconds(1);
        Stage.Tap("btnOk");
        // Put back before the assertions, so that a failing one doesn't leave the fake browser to
        // later tests.
        App.Browse = browse;
        Assert.Equal(Page, opened);
        Stage.Press(Key.Escape);
        Stage.Seconds(1);
        // Escape closes the offer of priority 3 but not that of 5. Either way the update no longer
        // counts as needed once it has been offered.
        Assert.Equal((canClose, false), (offer.IsCompleted, StoreUpdateChecker.IsNeedUpdate()));
    }

    /// <summary>Developers are told of a new version before its page is published.</summary>
    [Fact]
    public void Nobody_gets_past_a_needed_version_because_its_page_is_missing()
    {
        Profile.OwnUserLv = Profile.DeveloperBit;
        Publish(5, "");
        // The check ran with the developer's bit set, which lets the empty page through; the offer
        // is made without it.
        Profile.OwnUserLv = 0;
        var offer = StoreUpdateChecker.Offer();
        Stage.Seconds(1);
        Stage.Press(Key.Escape);
        Stage.Seconds(1);
        Assert.False(offer.IsCompleted);
    }

    /// <summary>The services are slow to tell which version is needed.</summary>
    [Theory]
    [InlineData(5, false)]
    [InlineData(3, true)]
    public void Nobody_plays_past_a_needed_version(int priority, bool canPlay)
    {
        Suggest(priority, Page);
        (Backend.Faults["releases"], Backend.Faults.SlowSeconds) = (Fault.Slow, 1);
        Platform.IsTOSAgreed = true;
        StartGame(Clock.UtcNow);
        Stage.Until(() => PopupManager.CurrentPopup is StoreUpdatePopup && !PopupManager.IsChanging);
        Assert.Null(PageManager.CurrentPage);
        Stage.Press(Key.Escape);
        Stage.Seconds(10);
        // After ten seconds the game has reached a page if the popup could be closed, and still
        // has none with priority 5.
        Assert.Equal(canPlay, PageManager.CurrentPage != null);
    }

    [Fact]
    public void Each_listener_hears_of_an_update_once()
    {
        List<int?> heard = [];
        StoreUpdateChecker.AddCallback(Hear);
        var isNeeded = StoreUpdateChecker.IsNeedUpdateAsync(5);
        Publish(3, Page);
        // The result is known by now, so a listener added again is called at once: one 3 comes
        // from the check, the other from here.
        StoreUpdateChecker.OnCheckCompleted -= Hear;
        StoreUpdateChecker.AddCallback(Hear);
        Assert.Equal([3, 3], heard);
        Assert.True(Stage.Until(isNeeded));
        Assert.Equal((true, false), (StoreUpdateChecker.IsNeedUpdateOnce(), StoreUpdateChecker.IsNeedUpdateOnce()));

        void Hear(VersionSuggestion? suggested) => heard.Add(suggested?.updatePriority);
    }

    [Fact]
    public void The_check_for_an_update_waits_for_a_network()
    {
        // Publish would finish the check before the network is gone.
        Suggest(3, Page);
        var home = Server.Home;
        (Server.Home, SystemNetwork.IsAvailable) = (Task.FromResult<Uri?>(null), false);
        try
        {
            var check = StoreUpdateChecker.InitializeAsync();
            Stage.Seconds(1);
            Assert.False(check.IsCompleted);
            (Server.Home, SystemNetwork.IsAvailable) = (home, true);
            Stage.Until(check);
            Assert.True(StoreUpdateChecker.IsNeedUpdate());
        }
        finally
        {
            SystemNetwork.IsAvailable = true;
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("file:///etc/passwd")]
    [InlineData("zephra.example/get")]
    public void What_is_no_web_page_is_not_offered(string page)
    {
        Publish(5, page);
        Assert.False(StoreUpdateChecker.IsNeedUpdateOnce());
        Publish(5, Page);
        Assert.False(StoreUpdateChecker.IsNeedUpdate()); // IsNeedUpdateOnce has switched this off
    }
}
