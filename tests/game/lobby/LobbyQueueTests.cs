/*
 * Checks the queue that shows the lobby's popups one after another. Some cases build a LobbyQueue
 * from steps of their own and run it on the home tab; the others restart the game and watch the
 * real queue. Time passes only through flow.Stage, so a step that waits goes on only when a case
 * lets frames pass. The constructor lets the real queue finish first, because its popups would mix
 * with those of the case.
 */
namespace Zephra.Game.Tests;

public sealed class LobbyQueueTests
{
    readonly GameFlow flow = new(cleared: 4);
    readonly List<string> shown = [];

    /// <summary>Waits until the lobby's own queue is done.</summary>
    public LobbyQueueTests() => flow.Stage.Seconds(1);

    static TabMainPageHome Home => World.Find<TabMainPageHome>()!;

    /// <summary>
    /// The condition looks into the list of shown names, so a card is due only until it has been
    /// shown once. The check inside makes sure that the card before it has been closed.
    /// </summary>
    LobbyStep Card(string name, bool isDue = true) => new(name, () => isDue && !shown.Contains(name), _ =>
    {
        Assert.Null(GameFlow.Popup);
        shown.Add(name);
        return ConnectedFailPopup.Open();
    });

    /// <summary>A second visit doesn't start another queue: the first one goes on.</summary>
    [Fact]
    public void One_card_follows_the_other_however_often_the_player_comes()
    {
        var queue = new LobbyQueue(Home,
        [
            Card("first"),
            Card("not due", false),
            new("failing", () => true, _ => throw new InvalidOperationException("fails as it should")),
            Card("second"),
            new("stop", () => true, StopIf: _ => Task.FromResult(true)),
            Card("after the stop"),
        ]);
        var run = queue.Run();
        // While the queue is at work, a further Run returns a finished task at once. Only the
        // first task tells when the cards are through.
        Assert.True(queue.Run().IsCompleted);
        for (int count = 1; count <= 2; count++)
        {
            flow.Stage.Until(() => shown.Count == count);
            flow.Await(nameof(ConnectedFailPopup));
            flow.Tap("btnOk");
        }
        flow.Stage.Until(() => run.IsCompleted);
        // The step that throws is passed over, and the one whose StopIf gives true ends the queue
        // before the last card.
        Assert.Equal(["first", "second"], shown);
    }

    /// <summary>It's the Saturday of a holiday. The player hasn't been here for weeks, and has just left a level.</summary>
    [Fact]
    public void All_that_is_due_comes_in_its_order()
    {
        // The state is set up during the restart, so that the start already finds it.
        flow.Restart(() =>
        {
            SetTime("2027-04-03 12:00:00");
            SetLevel(60);
            // The adventure is entered on 3 April, a week before the visit. By then it has ended,
            // so its popup comes once as "over" and once more for the next adventure.
            CustomAdventureManager.Instance.CheckDate();
            CustomAdventureManager.EnterEvent();
            // MoveWall takes a span, not a date: the way from the present game time to 10 April,
            // about seven days.
            Clock.MoveWall(new DateTime(2027, 4, 10, 12, 0, 0).ToUniversalTime() - Clock.UtcNow);
            UpdatePopup.seen.Value = 0;
            PremiumPassManager.DidShowTutorial = true;
            Daily7RewardManager.IsResting = MissionPopup.IsExplained = TeamManager.HasShownTutorial = false;
            BallSkinBundlePopup.isSeen.Value = false;
            PiggyBankManager.SetCoin(400);
            PiggyBankManager.SetLeavePlayPage();
        });
        SetTime("2027-04-10 12:00:00");
        StarterKitManager.SetShownPopup(); // the player has seen the starter kit's offer
        MainPage.IsVisitedPlayPage = true;
        var cards = ClosePopups();
        // Assert.Equal compares the order, too. A new step in the lobby's queue that is due on
        // this day needs its place here, and the 16 names must stay below the limit of 20 in
        // ClosePopups.
        Assert.Equal(
        [
            nameof(UpdatePopup), nameof(WelcomebackPopup), nameof(Daily7RewardPopup), "over", nameof(AdventureEventPopup),
            nameof(EventAlarmPopup),
            nameof(PremiumPassAlarmPopup), nameof(PremiumPassPopup), nameof(EventOfferPopup), nameof(WeekendSalePopup),
            nameof(PiggyBankPopup), nameof(BallSkinBundlePopup), nameof(MissionTutorialPopup), nameof(MissionPopup),
            nameof(TeamTabTutorialPopup), nameof(TeamJoinTutorialPopup),
        ], cards);
    }

    /// <summary>Closes all popups until none has come for a second, and returns their names.</summary>
    List<string> ClosePopups()
    {
        List<string> cards = [];
        int steps = 0;
        // Any popup sets calm back to 0, so the loop ends only after about ten passes in a row
        // without one.
        for (double calm = 0; calm < 1; calm += 0.1)
        {
            flow.Stage.Seconds(0.1);
            // A popup that can't be closed, or that comes again and again, ends the test with the
            // names so far instead of an endless loop.
            Assert.True(cards.Count < 20 && ++steps < 1000, $"There's no way out of {string.Join(' ', cards)}");
            if (PopupManager.CurrentPopup is not Component popup) continue;
            calm = 0;
            // The popup has already counted against the calm, but a key is pressed only when
            // nothing is changing or locked.
            if (PopupManager.IsChanging || ScreenMultiLock.IsLock) continue;
            // Both adventure popups have the same name and follow each other directly. Without a
            // name of its own for the one that lacks btnPlay, the next line would take them for a
            // single card.
            string card = popup is AdventureEventPopup && popup.Owner.Find("btnPlay") == null ? "over" : popup.Owner.Name;
            // A popup stays open for several passes, so a name is added only if it differs from
            // the last one.
            if (cards.LastOrDefault() != card) cards.Add(card);
            if (popup is MissionTutorialPopup) flow.Tap("btnOk");
            else flow.Stage.Press(Key.Escape);
        }
        return cards;
    }

    /// <summary>At the next visit, the queue of the last visit is still waiting for something.</summary>
    [Fact]
    public void What_has_become_due_is_shown_at_the_next_visit()
    {
        bool isReady = false, isDue = false;
        // The step that becomes due later stands before the one that waits. To reach it, the queue
        // has to begin again from the top after the wait.
        var queue = new LobbyQueue(Home,
            [new("due later", () => isDue, _ => Task.FromResult(isDue = false)),
                new("wait", () => !isReady, _ => After.Until(() => isReady))]);
        queue.Run().Forget();
        flow.Stage.Seconds(1);
        isDue = true;
        // The first run is still waiting, so this call shows nothing yet, but it must not be
        // forgotten.
        queue.Run().Forget();
        flow.Stage.Seconds(1);
        // The flag is cleared when its step is shown. That it's still set proves that the second
        // run didn't overtake the wait.
        Assert.True(isDue);
        isReady = true;
        flow.Stage.Seconds(0.5);
        Assert.False(isDue);
    }

    /// <summary>The queue doesn't cover a popup that the player has opened, and doesn't follow the player into a level.</summary>
    [Fact]
    public void The_queue_waits_for_the_player_and_ends_with_the_lobby()
    {
        bool isReady = false;
        var queue = new LobbyQueue(Home, [new("wait", () => true, _ => After.Until(() => isReady)), Card("late")]);
        var run = queue.Run();
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
        // Now the card "late" would be next, but the player's own popup is open and has to stay on
        // top.
        isReady = true;
        flow.Stage.Seconds(1);
        Assert.Equal(nameof(ReadyPopup), GameFlow.Popup);
        // This button belongs to the ReadyPopup and leads into the level. The run must then end
        // without the card.
        flow.Tap("btnPlay");
        flow.Stage.Until(() => run.IsCompleted);
        Assert.Empty(shown);
    }

    [Fact]
    public void The_news_are_told_once_and_not_to_newcomers()
    {
        Assert.False(UpdatePopup.CheckUpdatePopup());
        flow.Restart(() => UpdatePopup.seen.Value = 0);
        flow.Await(nameof(UpdatePopup));
        flow.Tap("btnOk");
        flow.Await(null);
        flow.Restart();
        flow.Stage.Seconds(2);
        Assert.Null(GameFlow.Popup);

        // An empty store makes the player a newcomer, to whom the news must not be told.
        Preferences.DeleteAll();
        Platform.IsTOSAgreed = true;
        flow.Restart();
        flow.Stage.Seconds(1);
        Assert.False(UpdatePopup.CheckUpdatePopup());
    }
}
