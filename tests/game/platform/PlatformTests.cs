/*
 * Checks the services around the game: the start and its listeners, delayed calls, messages to
 * components, stored agreements and the return from the background. The constructor subscribes to
 * two static events of Platform, whose reports go into "heard" in the order of their arrival; some
 * tests add their own entries to the same list. Dispose unsubscribes and restores the locale, so
 * that no test hears the events of another.
 */
namespace Zephra.Game.Tests;

public sealed class PlatformTests : IDisposable
{
    readonly Stage stage = BeginAnew();
    readonly string locale = App.Locale;
    readonly List<string> heard = [];

    public PlatformTests()
    {
        Platform.OnChangeConsentAgree += Hear;
        Platform.OnEnterFromApplicationPause += HearReturn;
    }

    public void Dispose()
    {
        App.Locale = locale;
        Platform.OnChangeConsentAgree -= Hear;
        Platform.OnEnterFromApplicationPause -= HearReturn;
    }

    void Hear(Platform.CONSENT type, bool isAgreed) => heard.Add($"{type} {isAgreed}");
    void HearReturn() => heard.Add("return");

    [Fact]
    public void Actions_report_their_share_and_leave_the_screen_a_frame_when_they_take_long()
    {
        List<float> progress = [];
        List<long> frames = [];
        var run = AsyncUtility.RunActions("test",
        [
            () => frames.Add(Clock.Frame),
            async (Action<float> part) =>
            {
                frames.Add(Clock.Frame);
                part(0.5f);
                await After.RealSeconds(0.3);
            },
            (Action)(() => throw new InvalidOperationException("this action fails as it should")),
            () => frames.Add(Clock.Frame),
        ], progress.Add);
        stage.Until(run);
        // Each of the four actions is worth a quarter. Half of the second is reported as 0.25 +
        // 0.5 * 0.25 = 0.375, and the third counts as done although it fails.
        Assert.Equal([0.25f, 0.375f, 0.5f, 0.75f, 1], progress);
        // A quick action is followed by the next in the same frame; only after the long one does
        // the screen get a frame.
        Assert.Equal(frames[0], frames[1]);
        Assert.Equal(frames[1] + 19, frames[2]);
    }

    /// <summary>A listener that never ends holds up the start for some seconds. One that fails doesn't.</summary>
    [Fact]
    public void The_start_comes_to_its_end_whatever_its_listeners_do()
    {
        Action fail = () => throw new InvalidOperationException("this listener fails as it should");
        // Nobody completes this task, so only a time limit in the start can end the wait for it.
        Func<Action<float>, Task> hang = _ => new TaskCompletionSource().Task;
        Platform.InitBAAS += fail;
        Platform.OnCompleteInitialize += hang;
        try
        {
            float progress = 0;
            var start = Platform.InitAsync(done => progress = done);
            stage.Seconds(1);
            Assert.False(start.IsCompleted);
            stage.Until(start, atMost: 6);
            Assert.Equal((true, 1), (Platform.IsInitialized, progress));
        }
        finally
        {
            // The events are static: if the hanging listener stayed, it would delay the start in
            // other tests too.
            Platform.InitBAAS -= fail;
            Platform.OnCompleteInitialize -= hang;
        }
    }

    [Fact]
    public void Calls_come_after_their_frames_and_seconds()
    {
        // With 0 frames the action runs before the call returns.
        TaskManager.DoNextFrame(() => heard.Add("at once"), 0);
        Assert.Equal(["at once"], heard);
        TaskManager.DoNextFrame(() => heard.Add("third frame"), 3);
        TaskManager.DoNextFrame(() => heard.Add("next frame"));
        TaskManager.DoSecondsAfter(() => heard.Add("second"), 1);
        TaskManager.StartTask(Steps());
        stage.Seconds(1.1);
        // The order follows the time at which a call is due and not the order of the requests:
        // "next frame" was requested after "third frame".
        Assert.Equal(["at once", "next frame", "third frame", "routine", "second"], heard);

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Seconds(0.5f);
            heard.Add("routine");
        }
    }

    sealed class Listener : Component
    {
        public readonly List<object?> Told = [];
        void OnNews(string news) => Told.Add(news);
        void OnFailure(string news) => throw new InvalidOperationException($"this {news} fails as it should");
        /// <summary>
        /// A method without a parameter is called as well, and the message's argument is dropped.
        /// </summary>
        void OnEnd() => Told.Add("end");
    }

    [Fact]
    public void A_message_reaches_whoever_has_a_method_for_it()
    {
        var (parent, child) = (new Listener(), new Listener());
        World.Keep(new("parent") { parent, new SceneObject("child") { child } });
        foreach (string msg in (string[])["OnNews", "OnFailure", "OnEnd", "OnNothing"]) Platform.BroadcastMessage(msg, "rain");
        // The exception from OnFailure stops neither the later messages nor the way to the child,
        // and a name without a method is ignored.
        Assert.Equal(["rain", "end", "rain", "end"], [.. parent.Told, .. child.Told]);
    }

    [Theory]
    [InlineData("en-GB", "TOS_Agreed False, Targeting_Ads_Agreed False")]
    [InlineData("de-CH", "TOS_Agreed False")]
    public void Every_start_tells_what_was_agreed_to(string country, string expected)
    {
        App.Locale = country;
        stage.Until(Platform.InitAsync());
        // Both answers are reported even though they are still false. Switzerland isn't asked
        // about ads, so there only the terms are reported.
        Assert.Equal(expected, string.Join(", ", heard));
    }

    [Fact]
    public void The_first_agreement_to_ads_keeps_its_time_until_it_is_withdrawn()
    {
        string now = Clock.Now.ToString("MM/dd/yyyy HH:mm:ss");
        Platform.IsTargetingAdsAgreed = true;
        // Without these seconds a renewed time would look the same as the kept one.
        stage.Seconds(5);
        Platform.IsTargetingAdsAgreed = true;
        Assert.Equal(now, Platform.GetTargetingAdsAgreedTime());
        Platform.IsTargetingAdsAgreed = false;
        Assert.Equal("", Platform.GetTargetingAdsAgreedTime());
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("zephra", true)]
    [InlineData("somebody else", false)]
    public void A_new_publisher_has_to_ask_again(string before, bool isStillAgreed)
    {
        Preferences.SetInt("GDPR_Agreed", 1); // stored by an older version
        PublisherTransfer.known.Value = before;
        PublisherTransfer.Init();
        // An unknown earlier publisher leaves the agreement valid, as does the same one; only a
        // different name withdraws it.
        Assert.Equal(isStillAgreed, Platform.IsTOSAgreed);
        Platform.IsTOSAgreed = true;
        // The new publisher is known by now, so a second call must leave the fresh agreement
        // alone.
        PublisherTransfer.Init();
        Assert.True(Platform.IsTOSAgreed);
    }

    /// <summary>If the game itself has sent the player somewhere, the next return isn't reported, but all later ones are.</summary>
    [Fact]
    public void A_return_to_the_game_is_told()
    {
        PlatformContext.Initialize();
        Leave();
        Assert.Equal(["return"], heard);
        Platform.SetRecoverPoint("support");
        Leave();
        Assert.Equal(["return"], heard);
        Leave();
        Platform.SetRecoverPoint("support");
        // Losing and regaining the focus uses up the recover point without a report, so the
        // following return is told again.
        App.Focus(false);
        App.Focus(true);
        Leave();
        Assert.Equal(["return", "return", "return"], heard);

        static void Leave()
        {
            App.Pause(true);
            App.Focus(true);
            App.Pause(false);
        }
    }
}
