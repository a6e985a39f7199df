/*
 * Plays the weekend event partly through its pages and popups and partly through direct calls to
 * CustomAdventureManager, then checks the stage, the clears, the wallet and where the player ends
 * up. xUnit builds a new instance for each test, so each starts on a Saturday noon with the event
 * just entered. The event's state is static and goes by the game's clock: a test that moves to
 * another weekend sets the time first, then lets CheckDate notice it, and only then enters. Clear
 * skips the playing, while EnterLevel, BeginLevel and End take a single level through the screen.
 */
namespace Zephra.Game.Tests;

public sealed class WeekendTests
{
    const string Saturday = "2027-03-06 12:00:00", Monday = "2027-03-08 00:00:00";

    /// <summary>
    /// Field initialisers run before the constructor's body, so the time and the event are set when
    /// the flow already exists.
    /// </summary>
    readonly GameFlow flow = new(cleared: 60);

    /// <summary>
    /// Clears count within the stage: three wins, an opened chest and two more wins give (1, 2).
    /// Without a running adventure it is (-1, 0).
    /// </summary>
    static (int Stage, int Clears) Place => (CustomAdventureManager.StageIndex, CustomAdventureManager.ClearCount);

    public WeekendTests()
    {
        BallInfoPopup.hadTrial.Value = true; // the level may be the one at which a ball is lent
        SetTime(Saturday);
        StarterKitManager.SetShownPopup(); // else this offer would come in between
        PremiumPassManager.DidShowStartPopup = true;
        CustomAdventureManager.Instance.CheckDate();
        CustomAdventureManager.EnterEvent();
    }

    /// <summary>
    /// Reports wins without opening a page, so no popup has to be closed afterwards. Three wins
    /// fill the first stage and leave its chest waiting.
    /// </summary>
    static void Clear(int levels)
    {
        for (int i = 0; i < levels; i++) CustomAdventureManager.SetResult(true);
    }

    /// <summary>
    /// Goes straight to the play page, past the board and ReadyPopup. The level is read at the
    /// moment of the call, so Clear has to come first if a later one is wanted.
    /// </summary>
    void EnterLevel()
    {
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(CustomAdventureManager.Level, GAME_MODE.WEEKEND));
        BeginLevel();
    }

    /// <summary>
    /// Expects that the change to the play page is already under way, and returns only when the
    /// game takes input, so that a test can end or pause a level that has really begun.
    /// </summary>
    void BeginLevel()
    {
        flow.AwaitPage(nameof(PlayPage));
        flow.Stage.Seconds(0.1);
        flow.Stage.Until(() => GameFlow.Game.State == GameManager.STATE.CAN_INPUT);
    }

    void End(bool isClear)
    {
        flow.End(isClear);
        // A lost level offers a revival first, and the result appears only once that is declined;
        // a won one goes straight to the result.
        if (!isClear)
        {
            flow.Await(nameof(RevivalPopup));
            flow.Tap("btnClose");
        }
        flow.Await(nameof(AdventureEventResultPopup));
    }

    /// <summary>Plays from the lobby to the last chest.</summary>
    [Fact]
    public void A_whole_adventure_brings_both_chests_once()
    {
        // Taken before the first level, because the test checks what is added and not what the
        // wallet holds.
        int coins = Wallet.GetItemCount("coin"), hammers = Wallet.GetItemCount("hammer");
        PageManager.Change(nameof(AdventureEventPage), GAME_MODE.NORMAL);
        foreach (var stage in CustomAdventureManager.Stages)
        {
            for (int level = 0; level < stage.levelCount; level++)
            {
                flow.Await(nameof(ReadyPopup));
                flow.Tap("btnPlay");
                BeginLevel();
                End(isClear: true);
                // Leads from the result to the next ReadyPopup, or after the stage's last level to
                // the board, where the chest waits.
                flow.Tap("btnPlay");
            }
            flow.Stage.Until(() => World.Find("btnClaim")?.IsLive == true);
            flow.Tap("btnClaim");
            flow.Await(nameof(AdventureEventPopup));
            // The first chest's popup leads on to the second stage; the last one only closes, and
            // the lobby follows.
            flow.Tap(stage == CustomAdventureManager.Stages[0] ? "btnPlay" : "btnOk");
        }
        flow.Stage.Until(() => GameFlow.Page == nameof(MainPage) && GameFlow.Popup == null);
        Assert.Equal(hammers + 3, Wallet.GetItemCount("hammer"));
        // The first chest alone brings 100, as the test about Monday shows, so paying it twice
        // would give at least 400 and miss the range.
        Assert.InRange(Wallet.GetItemCount("coin") - coins, 300, 399); // some levels have rubies of their own
        Assert.False(CustomAdventureManager.IsShow());
    }

    /// <summary>The player opens the sale while the cub on the event's board still walks to the next wall.</summary>
    [Fact]
    public void A_player_looking_at_the_sale_is_not_sent_into_the_next_level()
    {
        CustomAdventureManager.Acknowledge(); // the player has seen the board before
        EnterLevel();
        End(isClear: true);
        flow.Tap("btnPlay");
        flow.AwaitPage(nameof(AdventureEventPage));
        flow.Stage.Seconds(1); // the icon appears within a second
        flow.Tap(nameof(IconWeekendSale));
        flow.Await(nameof(WeekendSalePopup));
        // Long enough for the cub to arrive. If its arrival offered the next level regardless,
        // ReadyPopup would have taken the sale's place by now.
        flow.Stage.Seconds(5);
        Assert.Equal(nameof(WeekendSalePopup), GameFlow.Popup);
    }

    /// <summary>The cub on the event's board walks on, but the next level isn't offered in the lobby.</summary>
    [Fact]
    public void Signing_in_meanwhile_leaves_nothing_of_the_board_in_the_lobby()
    {
        PageManager.Change(nameof(AdventureEventPage));
        flow.AwaitPage(nameof(AdventureEventPage));
        PlayerState.Forget();
        // Looks ten times a second for five seconds, since a look at the end alone could miss a
        // popup that came and went.
        for (int i = 0; i < 50; i++)
        {
            flow.Stage.Seconds(0.1);
            Assert.NotEqual(nameof(ReadyPopup), GameFlow.Popup);
        }
        Assert.Equal(nameof(MainPage), GameFlow.Page);
    }

    /// <summary>The board's animation doesn't depend on other threads, however busy they are.</summary>
    [Fact]
    public void The_board_waits_for_no_other_thread()
    {
        // With the stage full, the board's animation ends at the claim button, which serves as the
        // sign that it ran to its end.
        Clear(3);
        var end = new ManualResetEventSlim();
        // These items block the pool's threads until the event is set, so an animation that
        // continued on the pool would have to queue behind them.
        for (int i = 0; i < 100; i++) ThreadPool.QueueUserWorkItem(_ => end.Wait());
        PageManager.Change(nameof(AdventureEventPage));
        flow.Stage.Seconds(12);
        // Released before the assertion, so that a failure doesn't leave the threads blocked for
        // other tests.
        end.Set();
        Assert.True(World.Find("btnClaim")?.IsLive);
    }

    /// <summary>
    /// Lost means that the revival is still on offer, LostForGood that it was declined. Won means
    /// that the result is still to come, Cleared that it is on the screen.
    /// </summary>
    public enum Moment { Playing, Lost, LostForGood, Won, Cleared }

    /// <summary>However players leave, they only pay for a level that they give up, and are told so before.</summary>
    [Theory]
    [InlineData(Moment.Playing, 2, 0, true)]
    [InlineData(Moment.Lost, 2, 0, true)]
    [InlineData(Moment.LostForGood, 0, 0, false)]
    [InlineData(Moment.Won, 2, 3, false)]
    [InlineData(Moment.Cleared, 3, 3, false)]
    public void Leaving_costs_what_the_player_was_told(Moment moment, int killed, int quit, bool isAsked)
    {
        // Two wins beforehand keep the outcomes apart: 0 after giving up, 2 if nothing is counted,
        // 3 if the win is.
        Clear(2);
        EnterLevel();
        if (moment is Moment.Cleared or Moment.LostForGood) End(moment == Moment.Cleared);
        if (moment == Moment.Lost)
        {
            flow.End(isClear: false);
            flow.Await(nameof(RevivalPopup));
        }
        // The delay holds the result back, so the pause still finds 2 clears, while quitting has
        // to count the win and store 3.
        if (moment == Moment.Won) flow.End(isClear: true, delay: 5);
        App.Pause(true);
        Assert.Equal((0, killed), Place); // what a killed game leaves on the disk
        App.Pause(false);
        flow.Stage.Seconds(1);
        Assert.Equal((0, killed), Place);

        App.Quit();
        // Quitting either happens at once or waits for the answer to QuitPopup.
        Assert.Equal(!isAsked, App.IsQuitting);
        if (isAsked)
        {
            flow.Await(nameof(QuitPopup));
            flow.Tap("btnYes");
            flow.Stage.Until(() => App.IsQuitting);
        }
        flow.Restart();
        SetTime(Saturday);
        CustomAdventureManager.Instance.CheckDate();
        // Read after a restart, so it shows what was stored: a player who confirms in the middle
        // of the third level falls from 2 clears to 0.
        Assert.Equal((0, quit), Place);
    }

    [Fact]
    public void Beginning_a_level_anew_begins_the_stage_anew()
    {
        var first = CustomAdventureManager.Level;
        Clear(2);
        EnterLevel();
        // Makes sure that another level is being played, or else finding the first one after the
        // restart would prove nothing.
        Assert.NotEqual(first.index, GameFlow.Game.currentLevelIndex);
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        flow.Tap("btnRestart");
        flow.Await(nameof(QuitPopup));
        flow.Tap("btnYes");
        flow.Begin(first.index);
        Assert.Equal((0, 0), Place);
    }

    [Fact]
    public void An_adventure_that_begins_anew_shows_its_first_stage_again()
    {
        Clear(2);
        CustomAdventureManager.Init();
        // Init brings the previous count level with the current one.
        Assert.Equal((2, 2), (CustomAdventureManager.ClearCount, CustomAdventureManager.PrevClearCount));
        CustomAdventureManager.Reset();
        Assert.False(CustomAdventureManager.IsPlayed);
        CustomAdventureManager.EnterEvent();
        // The previous stage has to be -1 again; a 0 left over from the two wins would show here.
        Assert.Equal((-1, (0, 0)), (CustomAdventureManager.PrevStageIndex, Place));
    }

    [Fact]
    public void Monday_ends_the_adventure_but_no_chest_is_lost()
    {
        int coins = Wallet.GetItemCount("coin"), level = CustomAdventureManager.Level.index;
        Clear(3);
        // The parsed time has no zone and is taken as local, so it is converted before the clock's
        // UTC time is subtracted.
        flow.Restart(() => Clock.MoveWall(DateTime.Parse(Monday).ToUniversalTime() - Clock.UtcNow));
        // Both popups are of the same type, so the title has to tell them apart; waiting for the
        // type alone could be satisfied by the first one twice.
        foreach (string title in (string[])["YOUR CHEST!", "WEEKEND ADVENTURE"])
        {
            flow.Stage.Until(() => World.Find<AdventureEventPopup>()?.Owner.All<Label>().Any(label => label.Text == title) == true);
            flow.Await(nameof(AdventureEventPopup));
            flow.Tap("btnOk");
        }
        flow.Await(null);
        flow.Stage.Seconds(1);
        Assert.Null(GameFlow.Popup);
        Assert.Equal((-1, 0), Place);
        Assert.Equal(coins + 100, Wallet.GetItemCount("coin"));

        SetTime("2027-03-13 00:00:00");
        Assert.True(CustomAdventureManager.IsShow());
        CustomAdventureManager.EnterEvent();
        Assert.NotEqual(level, CustomAdventureManager.Level.index);
    }

    /// <summary>The player gets another invitation when there's an adventure again.</summary>
    [Fact]
    public void Accepting_an_invitation_on_Monday_does_not_enter_the_next_adventure()
    {
        SetTime("2027-03-14 23:00:00");
        // The adventure entered in the constructor was that of the weekend before, so this one can
        // still invite.
        CustomAdventureManager.Instance.CheckDate();
        CustomAdventureManager.Invite().Forget();
        flow.Await(nameof(AdventureEventPopup));
        // The invitation stays open past the weekend's end and is accepted only on Monday morning.
        SetTime("2027-03-15 09:00:00");
        flow.Stage.Seconds(2);
        flow.Tap("btnPlay");
        flow.Stage.Seconds(5);
        SetTime("2027-03-20 09:00:00");
        Assert.True(CustomAdventureManager.CanShowStartPopup());
    }

    /// <summary>A player who has got a reward of this weekend or this day can't get it again on another computer.</summary>
    [Fact]
    public void On_another_computer_the_game_goes_on_where_it_was()
    {
        Clear(3);
        Assert.True(CustomAdventureManager.OpenChest());
        Clear(2);
        MissionPopup.ChooseIfDue();
        MissionPopup.Complete();
        Assert.True(MissionPopup.Claim(Period.Day()));
        var converter = new UserGameDataConverter();
        string record = converter.LoadFromClient().ToJsonStr();

        Restore(record);
        Assert.Equal(((1, 2), MissionPopup.Stage.Claimed), (Place, MissionPopup.GetStage()));

        SetTime("2027-03-13 00:00:00");
        Restore(record);
        CustomAdventureManager.Init();
        Assert.Equal(((-1, 0), null), (Place, MissionPopup.Info));

        // Plays the part of a fresh computer: the stored values go first, then those in memory, so
        // that what is read afterwards can come only from the record.
        void Restore(string record)
        {
            Preferences.DeleteAll();
            PlayerState.Forget();
            var data = converter.LoadFromJsonStr(record)!;
            converter.ClearDataBeforeSaveToClient(new Dictionary<string, BaseUserData> { [converter.Key] = data });
            converter.SaveToClient(data);
        }
    }

    /// <summary>The same levels suit the first places of both stages.</summary>
    [Fact]
    public void No_level_comes_twice_in_a_weekend_or_at_the_same_place_in_half_a_year()
    {
        var monday = DateTime.Parse(Monday);
        HashSet<int> levels = [CustomAdventureManager.Level.index];
        Assert.NotEqual(CustomAdventureManager.GetLevelList(1, 1, isFileData: false),
            CustomAdventureManager.GetLevelList(2, 1, isFileData: false));
        for (int week = 0; week < 25; week++)
        {
            SetTime(monday.AddDays(7 * week));
            CustomAdventureManager.Instance.CheckDate();
            CustomAdventureManager.EnterEvent();
            // Add returns false for a level seen before, so with the constructor's weekend the 25
            // steps need 26 different first levels.
            Assert.True(levels.Add(CustomAdventureManager.Level.index));
        }
    }
}
