/*
 * Drives the developers' cheat pad with simulated keys, pointers and taps, and checks who may open
 * it, what screens may add to it and what its travel buttons do to a running game. Tests start
 * either with Begin, which registers the startup and sets the rights, or with a GameFlow whose
 * player is then made a developer. The user level and the preferences are reached through static
 * members and outlive a test, so Dispose puts them back.
 */
namespace Zephra.Game.Tests;

public sealed class CheatPadTests : IDisposable
{
    /// <summary>Takes away the developer's rights, since other tests are for usual players.</summary>
    public void Dispose()
    {
        Preferences.DeleteAll();
        Profile.SetUserLv(Profile.UsualUserLv);
        Root.Reload();
    }

    /// <summary>
    /// Leaves the user level alone when isDeveloper is false, so such a test relies on the usual
    /// level being set already.
    /// </summary>
    static Stage Begin(bool isDeveloper)
    {
        var stage = BeginAnew();
        Startup.Register();
        if (isDeveloper) Profile.SetUserLv(Profile.DeveloperBit);
        return stage;
    }

    static IEnumerable<string> Offered =>
        CheatPadManager.GetCheatInfos().Where(cheat => cheat.Caller is "season").Select(cheat => cheat.ButtonName);

    /// <summary>
    /// The frame after the release lets the stage handle it before the test looks at the result.
    /// </summary>
    static void Hold(Stage stage, double seconds)
    {
        Pointer.Press(default, PointerButton.Secondary);
        stage.Seconds(seconds);
        Pointer.Release(default, PointerButton.Secondary);
        stage.Frames();
    }

    [Fact]
    public void Players_never_see_it()
    {
        var stage = Begin(isDeveloper: false);
        stage.Press(Key.Semicolon);
        Hold(stage, 2);
        // A direct call has to be refused as well, not only the key and the gesture.
        CheatPadManager.OpenCheatPad();
        Assert.False(CheatPadManager.IsActive);
        // Inactive objects are searched too, so the pad must not even have been built, rather than
        // merely be hidden.
        Assert.Null(World.Find<CheatPadObject>(withInactive: true));

        // A former developer is a player again.
        Profile.SetUserLv(Profile.DeveloperBit);
        Profile.SetUserLv(1);
        stage.Press(Key.Semicolon);
        Assert.False(CheatPadManager.IsActive);
    }

    [Fact]
    public void Holding_the_right_button_opens_it_once()
    {
        var stage = Begin(isDeveloper: true);
        // Game time runs at a hundredth here. If the hold were measured in scaled time, 0.6
        // seconds would count as 0.006 and the pad would stay shut.
        Clock.Scale = 0.01f;
        Hold(stage, 0.45);
        Assert.False(CheatPadManager.IsActive);
        Pointer.Press(default, PointerButton.Secondary);
        stage.Seconds(0.6);
        Assert.True(CheatPadManager.IsActive);
        stage.Press(Key.Escape);
        // The button is still down after Escape, so this second would open the pad again if one
        // hold could count twice.
        stage.Seconds(1);
        Assert.False(CheatPadManager.IsActive);
    }

    /// <summary>
    /// Two fingers are too few even after a whole second, while four do as well as three. A hold of
    /// 0.45 seconds is too short and 0.6 is enough, so the limit lies between them.
    /// </summary>
    [Theory]
    [InlineData(2, 1, false)]
    [InlineData(3, 0.45, false)]
    [InlineData(3, 0.6, true)]
    [InlineData(4, 0.6, true)]
    public void Holding_three_fingers_on_the_screen_opens_it(int fingers, double seconds, bool isOpen)
    {
        var stage = Begin(isDeveloper: true);
        Pointer.Fingers = fingers;
        stage.Seconds(seconds);
        Assert.Equal(isOpen, CheatPadManager.IsActive);
    }

    [Fact]
    public void A_screen_can_bring_its_own_pad()
    {
        var stage = Begin(isDeveloper: true);
        // Turns off only the gesture: the hold below does nothing, but the semicolon still opens
        // the pad.
        CheatPadManager.ActivateGestureDetector(false);
        CheatPadManager.Initializer = new([new("Own", () => new("own view"))], ReferenceScale: 1440);
        CheatPadManager.AddCheatPadView("New", () => new("new view"), "new", isOn: true);
        Hold(stage, 1);
        Assert.False(CheatPadManager.IsActive);
        stage.Press(Key.Semicolon);
        Assert.Equal(["New", "Own"], World.Find("tabs")!.Children.ToArray().Select(tab => tab.Name));
        Assert.True(World.Find("new view")!.IsLive);
        // A missing view would give null, which Assert.False rejects. The view has to exist and
        // merely not be live.
        Assert.False(World.Find("own view")?.IsLive);
        // With a ReferenceScale of 1440 the tabs are expected at half the scale that fits
        // PadLook.Width into the canvas, divided by Canvas.PerUnit to get world units.
        Assert.Equal(0.5f * Canvas.Width / PadLook.Width / Canvas.PerUnit, World.Find("tabs")!.WorldScale.X, 1e-5);
    }

    /// <summary>Nothing of the level may go on in the lobby.</summary>
    [Theory]
    [InlineData(true, nameof(ResultPopup))]
    [InlineData(false, nameof(RevivalPopup))]
    public void A_result_can_be_left_through_the_pad(bool isClear, string popup)
    {
        var flow = new GameFlow(cleared: 3);
        Profile.SetUserLv(Profile.DeveloperBit);
        flow.Enter(3);
        // Set to a known number, so that the last assertion can tell whether leaving the result
        // changed it.
        MedalRushManager.MedalRushCount = 2;
        flow.End(isClear);
        flow.Await(popup);
        List<string> errors = [];
        Log.Written += Hear;
        Travel.StartAnew();
        flow.Stage.Frames(2);
        flow.AwaitPage(nameof(MainPage));
        // Gives work left over from the level time to fail or to open a popup in the lobby before
        // both are checked.
        flow.Stage.Seconds(1);
        Log.Written -= Hear;
        Assert.Empty(errors);
        Assert.Equal((null, 2), (GameFlow.Popup, MedalRushManager.MedalRushCount));

        void Hear(LogLevel level, string text, Exception? error)
        {
            // Entries without an exception are ignored, so ordinary messages don't fail the test.
            if (error != null) errors.Add($"{text}: {error}");
        }
    }

    [Fact]
    public void A_beginning_anew_leaves_nothing_of_the_old_screens()
    {
        var flow = new GameFlow(cleared: 3);
        Profile.SetUserLv(Profile.DeveloperBit);
        // Button names and tab titles are sorted, so the comparison ignores their order but still
        // notices a missing or doubled one.
        string[] offered = Offers();
        flow.Enter(3);
        // The pages are looked up in a function of their own and kept as weak references, because
        // a local variable holding a page here could keep it alive through the collection.
        var old = Screens();
        Travel.StartAnew();
        flow.Stage.Frames(2);
        flow.AwaitPage(nameof(MainPage));
        Assert.Equal(offered, Offers());
        flow.Stage.Seconds(2);
        GC.Collect();
        Assert.All(old, screen => Assert.False(screen.IsAlive));

        static string[] Offers() => [.. CheatPadManager.GetCheatInfos().Select(cheat => cheat.ButtonName)
            .Concat(CheatPadManager.Views.Select(view => view.Title)).Order()];

        static WeakReference[] Screens() => [new(World.Find<MainPage>(withInactive: true)), new(World.Find<PlayPage>())];
    }

    [Fact]
    public void A_semicolon_in_a_text_does_not_open_the_pad()
    {
        var stage = Begin(isDeveloper: true);
        var chat = Canvas.Screen("chat", 1);
        Focus.Current = chat.Field("chat", "", 20, 20, 300);
        chat.SetParent(null);
        stage.Press(Key.Semicolon);
        Assert.False(CheatPadManager.IsActive);
        // Only the focus differs between the two presses, so it alone decides whether the key
        // opens the pad.
        Focus.Current = null;
        stage.Press(Key.Semicolon);
        Assert.True(CheatPadManager.IsActive);
    }

    [Fact]
    public void What_screens_offer_is_there_whenever_the_pad_comes()
    {
        var stage = Begin(isDeveloper: false);
        int count = 0;
        // The second round registers the same caller and names again, and the list below must
        // still hold each name once.
        for (int i = 0; i < 2; i++)
            CheatPadManager.AddCheatButtons("season", ("Fail", () => throw new InvalidOperationException("as asked")),
                ("Count", () => count++));
        CheatPadManager.AddCheatPadView("Season", () => new("season view"), "season");
        // The buttons and the view were added while the player had no rights, so they must be kept
        // until the rights come.
        Profile.SetUserLv(Profile.DeveloperBit);
        CheatPadManager.OpenCheatPad("Cheat");
        stage.Frames();
        Assert.Equal(["Fail", "Count"], Offered);
        // Scrolls down, as other features have buttons above this one.
        var first = World.Find("Count")!;
        first.GetUpwards<ScrollView>()!.Reveal(first, atOnce: true);
        // This action throws. The pad has to survive it, since the next tap must still reach
        // "Count" and run it exactly once.
        stage.Tap("Fail");
        stage.Tap("Count");
        Assert.Equal(1, count);

        stage.Tap("Season");
        Assert.True(World.Find("season view")!.IsLive);
        CheatPadManager.RemoveCheatPadView("season");
        CheatPadManager.RemoveCheatButtons("season");
        stage.Frames();
        Assert.Null(World.Find("season view"));
        Assert.Null(World.Find("Season"));
        Assert.Empty(Offered);
        // The removed view was the one showing, so the pad has to fall back to the cheats.
        Assert.True(World.Find<CheatView>()!.IsOn);
    }

    /// <summary>
    /// Has one method for each case: marked and public, marked with a parameter, marked but
    /// internal, and unmarked. Only the first two are offered.
    /// </summary>
    sealed class Marked
    {
        public int Count { get; private set; }

        [Cheat("Count up")] public void Add() => Count++;

        [Cheat("Too much")] public void Set(int count) => Count = count;

        [Cheat("Hidden")] internal void Reset() => Count = 0;

        public void Unmarked() => Count = -1;
    }

    [Fact]
    public void A_screen_may_mark_what_it_offers()
    {
        var stage = Begin(isDeveloper: true);
        var marked = new Marked();
        for (int i = 0; i < 2; i++) CheatPadManager.AddCheatButtons(marked);
        Assert.Equal(["Count up", "Too much"],
            CheatPadManager.GetCheatInfos().Where(cheat => cheat.Caller == marked).Select(cheat => cheat.ButtonName));
        CheatPadManager.OpenCheatPad("Cheat");
        stage.Frames();
        // "Too much" needs a number that a button doesn't give. Tapping it first must neither
        // break the pad nor leave a wrong count, as "Count up" then has to lead to exactly 1.
        foreach (string button in (string[])["Too much", "Count up"])
        {
            var found = World.Find(button)!;
            found.GetUpwards<ScrollView>()!.Reveal(found, atOnce: true);
            stage.Tap(button);
        }
        Assert.Equal(1, marked.Count);
    }

    [Fact]
    public void The_words_before_an_accounts_end_can_be_read_in_other_languages()
    {
        var stage = Begin(isDeveloper: true);
        CheatPadManager.OpenCheatPad();
        // The tab must be absent before the popup opens, which shows that the popup is what brings
        // it.
        Assert.Null(World.Find("AccountDeletion"));
        CheatPadManager.CloseCheatPad();
        AccountDeletionPopup.Open().Forget();
        stage.Seconds(1);
        CheatPadManager.OpenCheatPad("AccountDeletion");
        stage.Frames();
        // Index 1 is Korean. Choosing it also has to close the pad, so that the popup's words can
        // be seen.
        World.Find("language")!.Get<DropDown>()!.Value = 1;
        stage.Frames();
        Assert.Equal((DeviceLanguage.Korean, false), (LocalizationHelper.Manager.GetLanguage(), CheatPadManager.IsActive));
        // The language is shared by all tests, so it is set to English again.
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
    }

    [Fact]
    public void A_developer_is_anywhere_and_back_again()
    {
        var flow = new GameFlow(cleared: 3);
        Profile.SetUserLv(Profile.DeveloperBit);
        var day = ServerTimeManager.UtcNow;
        OpenPlayer();
        // The first button of this name is the one for coins, which go from 200 to 1200.
        flow.Stage.Tap(World.All<Button>().First(button => button.Owner.Name == "+1000").Owner);
        Assert.Equal(1200, Wallet.GetItemCount("coin"));
        World.Find("day")!.Get<InputField>()!.Value = "2026-10-31 09:00";
        flow.Tap("Go to day");
        Assert.Equal(new DateTime(2026, 10, 31, 9, 0, 0), ServerTimeManager.UtcNow, TimeSpan.FromSeconds(1));
        World.Find("level")!.Get<InputField>()!.Value = "42";
        flow.Tap("Go to level");
        AwaitLobby("LEVEL-42");
        // When level 42 is next, the levels before it have to count as cleared. Index 40 is level
        // 41, the last of them.
        Assert.True(Root.Data.pack.levelRecords[40].record.isClear);

        OpenPlayer();
        // One tap undoes all three changes: the coins, the day and the level.
        flow.Tap("Back to before");
        AwaitLobby("LEVEL-4");
        Assert.Equal(200, Wallet.GetItemCount("coin"));
        Assert.False(Root.Data.pack.levelRecords[40].record.isClear);
        Assert.Equal(day, ServerTimeManager.UtcNow, TimeSpan.FromMinutes(1));

        void OpenPlayer()
        {
            CheatPadManager.OpenCheatPad();
            flow.Stage.Frames();
            flow.Tap("Player");
        }

        void AwaitLobby(string level)
        {
            // The lobby may be showing already, so without these frames AwaitPage could be content
            // with the page from before the travel.
            flow.Stage.Frames(2);
            flow.AwaitPage(nameof(MainPage));
            Assert.Equal(level, GameFlow.NextLevel);
        }
    }

    /// <summary>The clock mustn't go to the year 1, for which no holiday can be computed.</summary>
    [Fact]
    public void What_is_not_on_has_no_end_to_travel_to()
    {
        _ = new GameFlow(cleared: 3);
        Profile.SetUserLv(Profile.DeveloperBit);
        var day = ServerTimeManager.UtcNow;
        var ends = CheatPadManager.GetCheatInfos().Where(cheat => cheat.ButtonName == "To the end").ToArray();
        Assert.Equal(2, ends.Length);
        foreach (var end in ends)
        {
            // Runs the action itself, without opening the pad. The clock may move only by the time
            // that the test takes.
            end.Pressed();
            Assert.Equal(day, ServerTimeManager.UtcNow, TimeSpan.FromMinutes(1));
        }
    }

    [Fact]
    public void Every_holiday_is_a_tap_away()
    {
        var flow = new GameFlow(cleared: 3);
        Profile.SetUserLv(Profile.DeveloperBit);
        // Each round starts in the holiday of the round before, so a new holiday has to replace
        // the last one.
        foreach (var info in EventManager.EventInfos)
        {
            CheatPadManager.OpenCheatPad("Cheat");
            flow.Stage.Frames();
            flow.Tap($"{info.Type}");
            flow.Stage.Frames(2);
            flow.AwaitPage(nameof(MainPage));
            Assert.Equal((info.Type, true), (EventManager.GetEventType(), EventManager.IsActivated()));
        }
        // A single step back has to undo the whole chain of travels, as no holiday may be active
        // afterwards.
        Travel.GoBack();
        flow.Stage.Frames(2);
        flow.Stage.Until(() => GameFlow.NextLevel == "LEVEL-4");
        Assert.False(EventManager.IsActivated());
    }
}
