/*
 * Tests when ads may be shown, what the caller is told afterwards, and what happens if a network
 * fails, hangs or has no ads. The constructor gives each test a new stage and a running AdManager;
 * the test then moves time on with the stage and reads the answers from the lists that its
 * callbacks fill. TestNetwork plays the part of an ad network and reports the news listed in its
 * OnShow. AdManager is static, so a test sets a mode, a status or a configuration before the call
 * that reads it.
 */
namespace Zephra.Game.Tests;

public sealed class AdManagerTests : IDisposable, IAnalyticsSender
{
    /// <summary>
    /// A field initializer runs before the constructor's body, so the stage exists when Startup and
    /// AdManager begin.
    /// </summary>
    readonly Stage stage = BeginAnew();
    readonly List<string> impressions = [];
    readonly List<Video.Result> results = [];
    readonly List<Interstitial.Result> breaks = [];

    public AdManagerTests()
    {
        Startup.Register();
        AdManager.Run();
        AnalyticsHelper.AddSender(this);
    }

    /// <summary>
    /// xUnit calls this after each test. The sender, the user code and the question handler are
    /// static and would otherwise reach the tests that follow.
    /// </summary>
    public void Dispose()
    {
        AnalyticsHelper.RemoveSender(this);
        Profile.EduUserCode = "";
        App.Ask = (_, _, _, _) => false;
    }

    ANALYTICS_TYPE IAnalyticsSender.AnalyticsType => ANALYTICS_TYPE.FACEBOOK;

    void IAnalyticsSender.SendLog(string eventName, EventParameters parameters)
    {
        // Only the first two values of an impression are kept, which gives entries such as "chance
        // clear". The order of the values in the event therefore matters.
        if (eventName == "impression") impressions.Add(string.Join(' ', parameters.Values.Take(2)));
    }

    /// <summary>
    /// Asks anew at each reading, so a test can read it before and after moving the time.
    /// </summary>
    static bool IsTime => AdManager.IsPossibleToShowInterstitial("clear", false);

    /// <summary>
    /// No network has been set up with an ad and the zone is unknown, so both requests are refused.
    /// The list is still empty right after the calls, which shows that a callback never runs inside
    /// ShowVideo itself; a caller may finish its own work first.
    /// </summary>
    [Fact]
    public void A_refusal_comes_on_the_next_frame()
    {
        AdManager.ShowVideo("test", results.Add);
        AdManager.ShowInterstitial("unknown", false, breaks.Add);
        Assert.Empty(results);
        stage.Frames();
        Assert.Equal([Video.Result.NOT_POSSIBLE_TO_SHOW], results);
        Assert.Equal([Interstitial.Result.NOT_POSSIBLE_TO_SHOW], breaks);
    }

    /// <summary>
    /// Two entries drop out for different reasons: "a" because its type is NONE, and the second
    /// because its key is the word "none". Only "b" is in use.
    /// </summary>
    [Fact]
    public void An_order_without_a_type_is_left_out_and_the_others_stay()
    {
        var config = Json.Compact.Read<AdConfig>("""
            {"order": [{"adType": "NONE", "primaryKey": "a"}, {"adType": "VIDEO", "primaryKey": "none"},
                {"adType": "VIDEO", "primaryKey": "b"}]}
            """)!;
        Assert.Equal(["b"], config.order.Where(order => order.IsInUse).Select(order => order.primaryKey));
    }

    /// <summary>
    /// The zones say when an interstitial ad may come. The stored list is replaced by the list in the game's files if it's damaged, and
    /// after each update.
    /// </summary>
    [Fact]
    public void Zones_are_kept_until_the_next_version()
    {
        const string own = """[{"Name": "own", "When": 1, "Interval": 5}]""";
        // Writes under the key from which the zones are loaded, so the test can plant any text
        // before Initialize reads it.
        Kept<string> kept = new("InterstitialZone", "") { StaysHere = true };
        int updates = 0;
        // Each row has the stored text, whether an update follows, and the first zone expected. A
        // sound list stays, the broken "[" gives way to the game's list, and after an update even
        // the sound list gives way.
        foreach (var (text, isNew, zone) in ((string, bool, string)[])[(own, false, "own"), ("[", false, "clear"), (own, true, "clear")])
        {
            kept.Value = text;
            InterstitialZones.Initialize();
            // An older last version makes Profile.Init see an update. It has to be set before that
            // call, and after Initialize has loaded the stored list.
            if (isNew) Profile.lastVersion.Value = "0.9";
            Profile.Init();
            Assert.Equal(zone, InterstitialZones.zoneList[0].Name);
        }
        InterstitialZones.ZoneUpdaters.Add(new Updater(() => updates++));
        InterstitialZones.Initialize();
        Assert.Equal(1, updates);
        // The "clear" zone doesn't count on entering, which is why an interstitial with that flag
        // is refused even when its time has come.
        Assert.Null(InterstitialZones.GetZoneByCondition("clear", isEnter: true));
    }

    sealed class Updater(Action update) : IZoneUpdater
    {
        public void UpdateZone() => update();
    }

    /// <summary>
    /// Each row has the news after a show, the answers expected for a video and for an
    /// interstitial, and the seconds until the answer. Counted without Rewarded cancels a video but
    /// satisfies an interstitial. A second Closed, or a Closed after ShowFailed, changes nothing. A
    /// network that says nothing fails after 10 seconds; one that only reports Opened is ended
    /// after 60 and counts as watched.
    /// </summary>
    public static TheoryData<AdNews[]?, Video.Result, Interstitial.Result, double> Networks => new()
    {
        { [AdNews.Opened, AdNews.Counted, AdNews.Rewarded, AdNews.Closed], Video.Result.COMPLETE_SHOW, Interstitial.Result.CLOSED, 0 },
        { [AdNews.Opened, AdNews.Counted, AdNews.Closed], Video.Result.USER_CANCELED, Interstitial.Result.CLICKED, 0 },
        { [AdNews.Opened, AdNews.Closed, AdNews.Closed], Video.Result.USER_CANCELED, Interstitial.Result.CLOSED, 0 },
        { [AdNews.ShowFailed, AdNews.Closed], Video.Result.SHOW_FAILED, Interstitial.Result.SHOW_FAILED, 0 },
        { null, Video.Result.SHOW_FAILED, Interstitial.Result.SHOW_FAILED, 0 },
        { [], Video.Result.SHOW_FAILED, Interstitial.Result.SHOW_FAILED, 10 },
        { [AdNews.Opened], Video.Result.COMPLETE_SHOW, Interstitial.Result.CLOSED, 60 },
    };

    /// <summary>The network answers at once, late or never.</summary>
    [Theory]
    [MemberData(nameof(Networks))]
    public void Every_request_is_answered_once_and_leaves_the_screen_free(AdNews[]? onShow, Video.Result video,
        Interstitial.Result pause, double seconds)
    {
        var network = TestNetwork.Begin(stage);
        network.OnShow = onShow;
        // The first interstitial is possible only after 600 seconds. It's tested before the video,
        // because a video puts the next interstitial off by 1600 seconds.
        stage.Seconds(601);
        AdManager.ShowInterstitial("clear", false, breaks.Add);
        // The interstitial gets a second more than the video does below, on top of the row's own
        // waiting time.
        stage.Seconds(seconds + 1.2);
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(seconds + 0.2);
        Assert.Equal([video], results);
        Assert.Equal([pause], breaks);
        Assert.Equal((false, false, true), (ScreenLock.IsLock, Sound.Paused, AdManager.IsPossibleToShowVideo()));
    }

    /// <summary>An interstitial ad only has to be seen, but a video has to be watched to its end.</summary>
    [Fact]
    public void A_video_that_is_left_is_no_success()
    {
        // The same news serve both ads. Without Rewarded the interstitial still logs a success and
        // the video a failure, each after its own "chance" and "delay".
        TestNetwork.Begin(stage).OnShow = [AdNews.Opened, AdNews.Counted, AdNews.Closed];
        stage.Seconds(601);
        AdManager.ShowInterstitial("clear", false);
        stage.Seconds(2);
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(1);
        Assert.Equal(["chance clear", "delay clear", "success clear", "chance test", "delay test", "fail test"], impressions);
    }

    /// <summary>A banner is only shown in the banner mode, and disappears when all advertising ends.</summary>
    [Fact]
    public void A_banner_stays_until_advertising_ends()
    {
        AdManager.Initialize();
        // The constructor has started the usual mode, so it's stopped before the banner mode
        // begins.
        AdManager.Stop();
        AdManager.Run(AdManager.BannerMode);
        stage.Seconds(2);
        Assert.Equal((true, false, false), (AdManager.GetBannerHeightInPixel() > 0, IsTime, AdManager.IsPossibleToShowVideo()));
        // A user code ends all advertising. One frame later the strip is gone from the world, and
        // a new run in the configured mode doesn't bring it back.
        Profile.EduUserCode = "school";
        stage.Frames();
        Assert.Equal((0, null), (AdManager.GetBannerHeightInPixel(), World.Find("BannerStrip")));
        AdManager.Run(AdManager.ConfiguredMode);
        stage.Seconds(2);
        Assert.Equal(0, AdManager.GetBannerHeightInPixel());
    }

    [Fact]
    public void An_ad_that_hangs_is_ended_where_it_is_watched()
    {
        var network = TestNetwork.Begin(stage);
        // The network reports that the ad has opened and then falls silent, so only the time limit
        // can end it.
        network.OnShow = [AdNews.Opened];
        (AdManager.useAdsKiller, AdManager.useAdsChecker) = (true, true);
        List<string> asked = [];
        App.Ask = (_, question, _, _) =>
        {
            asked.Add(question);
            return false;
        };
        stage.Seconds(601);
        AdManager.ShowInterstitial("clear", false, breaks.Add);
        // After 59 seconds the player has been asked once and has declined, and the ad is still
        // on. At 60.2 seconds it's taken off the network, and the caller gets CLOSED exactly once.
        stage.Seconds(59);
        Assert.Equal((1, 0), (asked.Count, breaks.Count));
        Assert.NotNull(network.Shown);
        stage.Seconds(1.2);
        Assert.Null(network.Shown);
        Assert.Equal((Interstitial.Result.CLOSED, false), (Assert.Single(breaks), AdsKiller.IsAlreadyReserved));
    }

    [Fact]
    public void A_network_without_ads_is_asked_again_later()
    {
        var network = TestNetwork.Begin(stage);
        network.IsEmpty = true;
        AdManager.ShowVideo("test", results.Add);
        // Three requests fall within the first 29 seconds and the fourth within the next two. By
        // then the network has an ad, so a video becomes possible without another call from the
        // game.
        stage.Seconds(29);
        Assert.Equal((false, 3), (AdManager.IsPossibleToShowVideo(), network.Requests));
        network.IsEmpty = false;
        stage.Seconds(2);
        Assert.Equal((true, 4), (AdManager.IsPossibleToShowVideo(), network.Requests));
    }

    /// <summary>
    /// Scenes of the game's own network end in four ways: by themselves, by the button, by the Escape key, and with their object.
    /// </summary>
    [Fact]
    public void Only_who_watches_to_the_end_is_rewarded()
    {
        // No test network is set up here, so the game's own one plays its scenes.
        AdManager.Initialize();
        Show();
        stage.Seconds(8);
        Show();
        stage.Tap("btnClose");
        Show();
        stage.Press(Key.Escape);
        Show();
        World.Find<BalloonScene>()!.Owner.Destroy();
        stage.Seconds(1);
        Assert.Equal([Video.Result.COMPLETE_SHOW, Video.Result.USER_CANCELED, Video.Result.USER_CANCELED, Video.Result.USER_CANCELED],
            results);
        // Only one of the four videos was watched to its end, but the quotient is 1 only if at
        // least four were counted. Those left early count too.
        Assert.Equal((1, 0.048f), (Platform.IAARewardImp / 4, Platform.LTV));

        // Waits until the next video is ready and starts it. The lock two seconds later proves
        // that the scene is still on, so it's the step after this call that ends it.
        void Show()
        {
            stage.Until(AdManager.IsPossibleToShowVideo);
            AdManager.ShowVideo("test", results.Add);
            stage.Seconds(2);
            Assert.True(ScreenLock.IsLock);
        }
    }

    /// <summary>If the game doesn't load ads ahead of time, the player waits for an ad for at most three seconds.</summary>
    [Fact]
    public void A_restricted_device_loads_nothing_ahead_of_time()
    {
        // The status is set before the network begins, so that nothing is loaded under the former
        // one.
        AdManager.AdAllowedStatus = AdManager.AdAllowedType.RESTRICTED;
        var network = TestNetwork.Begin(stage);
        stage.Seconds(601);
        // Nothing has been requested in ten minutes, yet ads count as possible, because here each
        // show makes its own request.
        Assert.Equal((0, true, true), (network.Requests, AdManager.IsPossibleToShowVideo(), IsTime));
        AdManager.ShowVideo("test", results.Add);
        stage.Seconds(1);
        Assert.Equal((1, 1), (network.Requests, AdManager.ImpressionCount));
        network.IsEmpty = true;
        double shown = AdManager.LastDisplayTime;
        AdManager.ShowVideo("test", results.Add);
        // The screen is still locked at 2.8 seconds and free at 3.2. The ad that never came leaves
        // the impression count and the last display time as they were.
        stage.Seconds(2.8);
        Assert.True(ScreenLock.IsLock);
        stage.Seconds(0.4);
        Assert.Equal([Video.Result.COMPLETE_SHOW, Video.Result.LOAD_TIMEOUT], results);
        Assert.Equal((false, 1, shown), (ScreenLock.IsLock, AdManager.ImpressionCount, AdManager.LastDisplayTime));
        // The first video was the last ad displayed, and its 1600 seconds have to pass before an
        // interstitial is tried. This one ends with SHOW_FAILED instead of LOAD_TIMEOUT, and
        // raises the impression count to two.
        stage.Seconds(1600);
        AdManager.ShowInterstitial("clear", false, breaks.Add);
        stage.Seconds(5);
        Assert.Equal([Interstitial.Result.SHOW_FAILED], breaks);
        Assert.Equal((3, 2), (network.Requests, AdManager.ImpressionCount));
    }

    [Fact]
    public void Where_ads_are_prohibited_there_are_none()
    {
        // The constructor has already started the ads. They're stopped first, so that the later
        // Run meets the prohibition and has to stay without effect.
        AdManager.Stop();
        AdManager.AdAllowedStatus = AdManager.AdAllowedType.PROHIBITED;
        var network = TestNetwork.Begin(stage);
        AdManager.Run();
        stage.Seconds(601);
        Assert.Equal((0, false, false, false), (network.Requests, AdManager.Running, AdManager.IsPossibleToShowVideo(), IsTime));
    }

    [Fact]
    public void An_order_goes_to_its_network()
    {
        TestNetwork guest = new(), other = new();
        (AdManager.Networks["guest"], AdManager.Networks["other"]) = (guest, other);
        // Two orders ask for a video, and only the later one, for "guest", leads to a request. No
        // network is registered as "nobody", so interstitials stay impossible even after 601
        // seconds.
        AdManager.Config = new([new(AdType.VIDEO, "a") { adNetwork = "other" }, new(AdType.VIDEO, "b") { adNetwork = "guest" },
            new(AdType.INTERSTITIAL, "c") { adNetwork = "nobody" }]);
        AdManager.Initialize();
        stage.Seconds(601);
        AdManager.SetAdsMuted(true);
        Assert.Equal((1, 0, true), (guest.Requests, other.Requests, guest.IsMuted));
        Assert.Equal((true, false), (AdManager.IsPossibleToShowVideo(), IsTime));
    }

    [Fact]
    public void Interstitials_keep_their_distance()
    {
        TestNetwork.Begin(stage);
        Assert.False(IsTime);
        stage.Seconds(601);
        Assert.True(IsTime);
        Assert.False(AdManager.IsPossibleToShowInterstitial("clear", true));
        AdManager.SkipInterstitial(600);
        Assert.False(IsTime);
        // The new wait replaces the longer one and isn't added to it: 5.1 seconds later an
        // interstitial is possible, though 600 had been set before.
        AdManager.SkipInterstitial(5);
        stage.Seconds(5.1);
        Assert.True(IsTime);
        AdManager.ShowVideo("test", results.Add);
        // After a video the distance is 1600 seconds: still refused at 1599, allowed at 1601.
        stage.Seconds(1599);
        Assert.False(IsTime);
        stage.Seconds(2);
        Assert.True(IsTime);
        // Stopping ends the interstitials only. A video that's already there can still be shown.
        AdManager.Stop();
        Assert.Equal((false, true), (IsTime, AdManager.IsPossibleToShowVideo()));
    }

    /// <summary>A new player ends a level every two minutes, goes back to the lobby now and then, and watches one video.</summary>
    [Fact]
    public void An_hours_play_has_two_breaks()
    {
        TestNetwork.Begin(stage);
        AdManager.SkipInterstitial(600);
        List<string> seen = [];
        // Each round takes 120 seconds, so 30 rounds make an hour. Level 5 asks at 598 seconds,
        // just before the first 600 are over, and level 6 at 718, which gives "12 min". The video
        // at 840 blocks interstitials until 2440, so level 20 at 2398 comes too early and level 21
        // at 2518 gives "42 min".
        for (int level = 1; level <= 30; level++)
        {
            stage.Seconds(118);
            string zone = level % 4 == 0 ? "home" : "clear";
            AdManager.ShowInterstitial(zone, false,
                result => Note(zone, result is Interstitial.Result.CLICKED or Interstitial.Result.CLOSED));
            stage.Seconds(2);
            if (level == 7) AdManager.ShowVideo("test", _ => Note("video", true));
        }
        TestContext.Current.TestOutputHelper!.WriteLine($"An hour's advertisements: {string.Join(", ", seen)}");
        Assert.Equal(["12 min clear", "14 min video", "42 min clear"], seen);

        // Refused interstitials are answered as well, so only those that were really shown are
        // noted, with the minute rounded.
        void Note(string zone, bool isShown)
        {
            if (isShown) seen.Add($"{Clock.SinceStart / 60:0} min {zone}");
        }
    }
}
