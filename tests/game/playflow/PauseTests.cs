/*
 * Checks what pauses a running level, what leaving it costs, and when closing the window must ask
 * first. Most tests take a fresh level from InLevel, bring it to a certain moment, then use the
 * menu, App.Pause or App.Quit and look at which popup comes. Stands tells whether the balls are
 * held. A shot matters in many of them: once one has been made, closing the window brings
 * QuitPopup, while before it that depends on what the player holds.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class PauseTests
{
    static GameFlow InLevel()
    {
        // With no medal streak, leaving an untouched level costs nothing. Tests that need a streak
        // set it after this method.
        MedalRushManager.MedalRushCount = 0;
        var flow = new GameFlow(cleared: 5);
        flow.Enter(5);
        return flow;
    }

    /// <summary>
    /// Compares exact ball positions five frames apart. Without balls both lists are empty and the
    /// result is true, so a test must shoot first for the answer to mean anything.
    /// </summary>
    static bool Stands(GameFlow flow)
    {
        var places = Places();
        flow.Stage.Frames(5);
        return Places().SequenceEqual(places);

        static Vector2[] Places() => [.. GameFlow.Game.BallList.Select(ball => ball.Position)];
    }

    /// <summary>Tries each way to open the menu, and each button that leads back to the level.</summary>
    [Theory]
    [InlineData("button", "btnPlay")]
    [InlineData("escape", "btnClose")]
    [InlineData("minimised", "escape")]
    [InlineData("button", "curtain")]
    public void The_level_stands_still_while_the_menu_is_open(string pause, string goOn)
    {
        var flow = InLevel();
        GameFlow.Game.ShootBall(new(0, 4));
        flow.Stage.Seconds(0.2);
        if (pause == "button") flow.Tap("btnPause");
        else if (pause == "escape") flow.Stage.Press(Key.Escape);
        else App.Pause(true);
        flow.Await(nameof(PlaySettingPopup));
        flow.Stage.Seconds(0.5);
        Assert.True(Stands(flow));
        Assert.True(Sound.IsMusicHushed);
        if (goOn == "escape") flow.Stage.Press(Key.Escape);
        else if (goOn == "curtain") flow.Stage.Tap(new Vector2(0, -5));
        else flow.Tap(goOn);
        // Waits for both together, as the balls may start again a little later than the popup
        // goes.
        flow.Stage.Until(() => GameFlow.Popup == null && !Stands(flow));
        Assert.False(Sound.IsMusicHushed);
    }

    /// <summary>The offer to skip the last balls of a won level also waits while the player is in the shop.</summary>
    [Fact]
    public void There_is_time_to_buy_rubies_and_undo_the_winning_shot()
    {
        var flow = InLevel();
        var game = GameFlow.Game;
        // 99 coins are too few for the undo, so the shop opens. The purchase adds 120 and the undo
        // takes 100: 99 + 120 - 100 = 119.
        Wallet.LoadFromJson("""["coin", 99]""");
        int blocks = game.RemoveBlocks.Count;
        game.ShootBall(new(0, 4));
        flow.Stage.Seconds(1);
        // ToArray walks a copy, so blocks can leave RemoveBlocks during the loop.
        foreach (var block in game.RemoveBlocks.ToArray()) block.RemoveBlock(true);
        flow.Stage.Seconds(0.8);
        flow.Tap("btnUndo");
        flow.Await(nameof(StorePopup));
        flow.Tap("gems120");
        // The undo must still be on offer after these three seconds in the shop.
        flow.Stage.Seconds(3);
        flow.Tap("btnClose");
        flow.Await(null);
        flow.Tap("btnUndo");
        flow.Stage.Until(() => game.State == GameManager.STATE.CAN_INPUT);
        Assert.Equal((119, blocks, 0), (Wallet.GetItemCount("coin"), game.RemoveBlocks.Count, game.Play.turnCount));
    }

    [Theory]
    [InlineData("btnHome", nameof(MainPage))]
    [InlineData("btnRestart", nameof(PlayPage))]
    public void Giving_up_costs_the_streak(string button, string page)
    {
        var flow = InLevel();
        MedalRushManager.MedalRushCount = 2;
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        flow.Tap(button);
        flow.Await(nameof(QuitPopup));
        flow.Tap("btnYes");
        // A restart ends at the ready popup over the play page, and going home ends at the main
        // page. Waiting for either lets a wrong turn fail at the page check below.
        flow.Stage.Until(() => GameFlow.Popup == nameof(ReadyPopup) || GameFlow.Page == nameof(MainPage));
        Assert.Equal(page, GameFlow.Page);
        Assert.Equal(0, MedalRushManager.MedalRushCount);
    }

    /// <summary>Leaving before the first shot can still cost the streak, a level's only try, or what the player has paid for.</summary>
    [Theory]
    [InlineData("", false)]
    [InlineData("streak", true)]
    [InlineData("extreme", true)]
    [InlineData("booster", true)]
    [InlineData("item", true)]
    public void Closing_the_window_asks_where_it_costs_something(string held, bool isAsked)
    {
        var flow = InLevel();
        if (held == "streak") ContestScreens.BeginRush(2);
        if (held == "item")
        {
            Goods.Grant("hammer", 1, "");
            flow.Tap("btnHammer");
        }
        // These two cases replace the running level: SetNextGameData chooses the level and mode,
        // then StartGame begins it with the boosters. "extreme" brings no booster and "booster"
        // stays in level 5, so each case has one reason to ask.
        if (held is "extreme" or "booster")
        {
            ReadyBooster[] boosters = held == "booster" ? [ReadyBoosterManager.GetReadyBooster("flameball")] : [];
            var (level, mode) = held == "extreme" ? (Root.Data.extreme[0], GAME_MODE.EXTREMELEVEL) : (Root.Data.pack[5], GAME_MODE.NORMAL);
            World.Find<PlayPage>()!.SetNextGameData(level, mode);
            World.Find<PlayPage>()!.StartGame(boosters);
        }
        App.Quit();
        // Quit decides at once: IsQuitting is already true where nothing is lost, and stays false
        // while the question waits for its answer.
        Assert.Equal(!isAsked, App.IsQuitting);
        if (isAsked) flow.Await(nameof(QuitPopup));
    }

    /// <summary>The game can't go on in these cases, so the player isn't asked whether to give up the level.</summary>
    [Theory]
    [InlineData("SESSION EXPIRED")]
    [InlineData("Account Deleted")]
    public void The_last_word_closes_the_game_without_a_question(string title)
    {
        var flow = InLevel();
        // After a shot, closing the window would normally ask, so this shows that the last word
        // skips the question.
        GameFlow.Game.ShootBall(new(0, 4));
        (title == "SESSION EXPIRED" ? SessionExpiredHelper.Show() : AccountRemover.ShowAccountDeletedAlert()).Forget();
        flow.Await(nameof(LastWordPopup));
        flow.Tap("btnOk");
        // Also stops at the unwanted question, so that the check below fails on it.
        flow.Stage.Until(() => App.IsQuitting || GameFlow.Popup == nameof(QuitPopup));
        Assert.True(App.IsQuitting);
    }

    /// <summary>
    /// Leaves and returns with no frame in between.
    /// </summary>
    static void Minimise()
    {
        App.Pause(true);
        App.Pause(false);
    }

    [Theory]
    [InlineData("btnHome")]
    [InlineData("btnRestart")]
    public void Minimised_while_the_level_is_left_no_menu_comes_in_the_way(string button)
    {
        var flow = InLevel();
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        flow.Tap(button);
        flow.Await(nameof(QuitPopup));
        flow.Tap("btnYes");
        // Popups and pages change until the ready popup or the lobby is open.
        flow.Stage.Until(() =>
        {
            // Runs at each check of the wait, so the interruption falls into many moments of the
            // change, not just one.
            Minimise();
            Assert.NotEqual(nameof(PlaySettingPopup), GameFlow.Popup);
            // An open popup counts before the page below it, so the lobby is accepted only when no
            // popup lies over it.
            return !PopupManager.IsChanging && !PageManager.IsChanging
                && (GameFlow.Popup ?? GameFlow.Page) is nameof(ReadyPopup) or nameof(MainPage);
        });
        // From the lobby, PLAY leads to the ready popup that Begin waits for. After a restart it
        // is already open.
        if (button == "btnHome") flow.Tap("btnPlay");
        flow.Begin(5);
    }

    [Theory]
    [InlineData("balls fly home")]
    [InlineData("balls are home")]
    [InlineData("result")]
    public void Closing_the_window_keeps_a_won_level_once(string moment)
    {
        var flow = InLevel();
        MedalRushManager.CheatStart();
        MedalRushManager.MedalRushCount = 2;
        GameFlow.Game.ShootBall(new(0, 4));
        flow.Stage.Seconds(0.2);
        foreach (var block in GameFlow.Game.RemoveBlocks.ToArray()) block.RemoveBlock(false);
        // Read before the quit, to compare with what the restarted game loads.
        int stars = GameFlow.Game.scoreHandler.starCount;
        // The first moment quits with the balls still in the air. "result" goes through this wait
        // and then the next one.
        if (moment != "balls fly home") flow.Stage.Until(() => GameFlow.Game.leftRemoveBlockCount == 0);
        if (moment == "result") flow.Stage.Until(() => GameFlow.Popup != null);
        App.Quit();
        Assert.True(App.IsQuitting);
        flow.Restart();
        var record = Root.Data.pack.levelRecords[5].record;
        // Clearing index 5 makes index 6 the next level, shown as LEVEL-7.
        Assert.Equal(("LEVEL-7", true, stars), (GameFlow.NextLevel, record.isClear, record.starCount));
        // The win raises the streak from 2 to 3. A 4 would mean that it was counted both at
        // closing and at the next start.
        Assert.Equal(3, MedalRushManager.MedalRushCount);
    }

    [Fact]
    public void Nobody_is_asked_to_give_up_a_lost_level()
    {
        var flow = InLevel();
        // Makes the level count as begun, since an untouched one could be left without a question
        // anyway.
        GameFlow.Game.Play.turnCount = 1;
        flow.End(isClear: false);
        flow.Await(nameof(RevivalPopup));
        flow.Tap("btnClose");
        flow.Await(nameof(ResultPopup));
        App.Quit();
        Assert.True(App.IsQuitting);
    }

    /// <summary>Firecrackers that were already flying have won the level.</summary>
    [Theory]
    [InlineData("btnHome")]
    [InlineData("btnRestart")]
    public void Nobody_gives_up_what_is_won_below_the_menu(string button)
    {
        var flow = InLevel();
        flow.Tap("btnPause");
        flow.Await(nameof(PlaySettingPopup));
        // Wins the level while the menu is still open, so its buttons now act on a decided level.
        flow.End(isClear: true);
        flow.Tap(button);
        flow.Stage.Until(() => GameFlow.Popup is nameof(QuitPopup) or nameof(ResultPopup));
        Assert.Equal(nameof(ResultPopup), GameFlow.Popup);
    }

    /// <summary>The level mustn't go on while the player still reads the question.</summary>
    [Fact]
    public void The_level_stands_if_the_window_is_closed_while_a_card_goes()
    {
        var flow = InLevel();
        GameFlow.Game.ShootBall(new(0, 4));
        flow.Stage.Seconds(0.2);
        // With no coins, the undo opens the shop, which is the card that goes away below.
        Wallet.LoadFromJson("""["coin", 0]""");
        flow.Tap("btnUndo");
        flow.Await(nameof(StorePopup));
        flow.Stage.Press(Key.Escape);
        // Makes sure that the card is still closing when Quit comes. Otherwise the test would miss
        // its moment.
        Assert.True(PopupManager.IsChanging);
        App.Quit();
        flow.Await(nameof(QuitPopup));
        Assert.True(Stands(flow));
        flow.Tap("btnNo");
        flow.Await(null);
        // After a no, the balls must fly on.
        Assert.False(Stands(flow));
    }

    /// <summary>The window can stay open after all, because something isn't saved yet.</summary>
    [Fact]
    public void The_level_goes_on_where_something_else_keeps_the_window_open()
    {
        var flow = InLevel();
        GameFlow.Game.ShootBall(new(0, 4));
        // One handler that returns false is enough to keep the program open, even after the
        // player's yes.
        App.MayQuit += () => false;
        App.Quit();
        flow.Await(nameof(QuitPopup));
        flow.Tap("btnYes");
        flow.Await(null);
        Assert.False(Stands(flow));
    }

    /// <summary>The question mustn't be behind the ad: there, closing the window once more would count as a yes.</summary>
    [Fact]
    public void Closing_the_window_over_an_ad_shows_the_question()
    {
        var flow = InLevel();
        GameFlow.Game.ShootBall(new(0, 4));
        flow.Stage.Until(AdManager.IsPossibleToShowVideo);
        AdManager.ShowVideo("test", _ => { });
        flow.Stage.Until(() => World.Find<AdScene>() != null);
        App.Quit();
        flow.Await(nameof(QuitPopup));
        // The ad must be gone by the time the question can be answered.
        Assert.Null(World.Find<AdScene>());
    }

    /// <summary>The menu would be behind the ad, and would still be there when the level goes on.</summary>
    [Fact]
    public void Minimised_during_an_ad_no_menu_comes()
    {
        var flow = InLevel();
        flow.Stage.Until(AdManager.IsPossibleToShowVideo);
        AdManager.ShowVideo("test", _ => { });
        flow.Stage.Until(() => World.Find<AdScene>() != null);
        Minimise();
        // Watches the ad to its end, as a menu opened below it would show only then.
        flow.Watch();
        Assert.Null(GameFlow.Popup);
    }

    [Fact]
    public void Nothing_pauses_a_decided_level()
    {
        var flow = InLevel();
        // The loss is certain now, but the game checks the board half a second later. The loop
        // tries to pause within that gap.
        flow.End(isClear: false, delay: 0.5f);
        for (int i = 0; i < 3; i++)
        {
            flow.Tap("btnPause");
            App.Pause(true);
        }
        // The revival popup must come next, not the menu, and the way to the next try must stay
        // open.
        flow.Await(nameof(RevivalPopup));
        flow.Tap("btnClose");
        flow.Await(nameof(ResultPopup));
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
    }
}
