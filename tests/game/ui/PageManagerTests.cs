/*
 * Checks page changes made through PageManager: the order of the hooks, the covering transition,
 * the end of a scene, screen locks and who hears the back key. Pages and popups record their hooks
 * in the shared calls list as strings such as "Home.did enter1". TakeCalls hands over what came
 * since the last look, so tests call it once more to drop hooks they don't care about. A test
 * starts a change, moves the stage's clock on, and compares the hooks of that stretch of time.
 */
namespace Zephra.Game.Tests;

public sealed class PageManagerTests : UiWorld
{
    /// <summary>
    /// Waits for popups as well as pages, because both can be changing at once, and checks for
    /// quiet only when neither is.
    /// </summary>
    void Settle()
    {
        stage.Until(() => !PageManager.IsChanging && !PopupManager.IsChanging);
        AssertQuiet();
    }

    [Fact]
    public void One_page_takes_the_place_of_another_behind_a_transition()
    {
        // Without a transition the whole change happens inside the call, so both hooks are there
        // before any time passes.
        PageManager.Transition = null;
        PageManager.Change("Home", 1);
        Assert.Equal(["Home.will enter1", "Home.did enter1"], TakeCalls());
        PageManager.Transition = new FadeTransition();
        PageManager.Change("Play", 2);
        Assert.Equal(["Home.will leave"], TakeCalls());
        PageManager.Change("Home"); // refused while another page opens
        // The pages are swapped between 0.48 and 0.52 seconds after the change began. Before that
        // only Home's will leave is heard, and Play's did enter has to follow within the next half
        // second.
        stage.Seconds(0.48);
        Assert.Empty(TakeCalls());
        stage.Seconds(0.04);
        Assert.Equal(["Home.did leave", "Play.will enter2"], TakeCalls());
        stage.Seconds(0.5);
        Assert.Equal(["Play.did enter2"], TakeCalls());
        AssertQuiet();
        Assert.Equal("Play", World.All<Page>().Single(page => page.IsOn).GetName());
    }

    [Fact]
    public void Listeners_hear_of_every_change()
    {
        GameSceneEvent.OnWillLeave += Leave;
        GameSceneEvent.OnDidEnter += Enter;
        PopupEvent.OnDidEnter += Enter;
        PageManager.ChangeImmediate("Home");
        PageManager.ChangeImmediate("Play");
        PopupManager.Show("A");
        Settle();
        GameSceneEvent.OnWillLeave -= Leave;
        GameSceneEvent.OnDidEnter -= Enter;
        PopupEvent.OnDidEnter -= Enter;
        // Home has no page before it, so it gives only an enter; Play gives leave and enter, and
        // popup A the last enter. Hooks of pages and popups contain a dot, so the filter keeps the
        // listeners' words alone.
        Assert.Equal(["enter", "leave", "enter", "enter"], TakeCalls().Where(hook => !hook.Contains('.')));

        static void Enter() => calls.Add("enter");
        static void Leave() => calls.Add("leave");
    }

    [Fact]
    public void A_transition_works_in_every_scene_and_leaves_nothing_behind()
    {
        foreach (var transition in (IPageTransition[])[new FadeTransition(0.2f), new SpotlightTransition(0.2f)])
        {
            PageManager.Transition = transition;
            foreach (string page in (string[])["Home", "Play", "Home"])
            {
                PageManager.Change(page);
                stage.Seconds(0.05);
                // The canvas of order 1000 belongs to the transition. There must be exactly one
                // during the change, as SingleOrDefault throws on two, and none once it has
                // settled.
                Assert.NotNull(World.All<Canvas>().SingleOrDefault(canvas => canvas.Order == 1000));
                Settle();
                Assert.DoesNotContain(World.All<Canvas>(), canvas => canvas.Order == 1000);
            }
            // The second transition then has to work without any canvas from the first pass.
            foreach (var canvas in World.All<Canvas>(withInactive: true)) canvas.Owner.Destroy(); // as at the end of a scene
            stage.Frames();
        }
    }

    [Fact]
    public void Between_the_old_page_and_the_new_one_the_screen_stays_covered()
    {
        PageManager.ChangeImmediate("Home");
        PageManager.Transition = new FadeTransition(0.2f);
        PageManager.Change("Play");
        TakeCalls();
        // Spreading the work over frames puts Home's leaving and Play's entering into different
        // ones, so the moment between them can be seen.
        Loop.FrameBudget = 0; // everything takes too long for one frame
        try
        {
            stage.Until(() => calls.Count > 0);
            Assert.Equal(["Home.did leave"], TakeCalls());
            Assert.Contains(World.All<Canvas>(), canvas => canvas.Order == 1000);
            stage.Until(() => calls.Count > 0);
            Assert.Equal(["Play.will enter"], TakeCalls());
        }
        finally
        {
            // Put back in a finally, so that a failed assertion does not leave the zero budget to
            // later tests.
            Loop.FrameBudget = double.PositiveInfinity;
        }
        Settle();
    }

    [Theory]
    [InlineData(0.1)]
    [InlineData(0.3)]
    public void A_new_scene_ends_a_change_in_the_last_one(double seconds)
    {
        // The next scene is loaded 0.1 or 0.3 seconds into the change to Play, which cuts it at an
        // earlier and a later point.
        PageManager.Transition = new FadeTransition(0.4f);
        PageManager.Change("Home");
        Settle();
        PageManager.Change("Play");
        stage.Seconds(seconds);
        Scenes.Add("next", Scene);
        Scenes.Load("next");
        stage.Frames();
        Assert.Null(PageManager.CurrentPage);
        // This would be refused if the change that was cut off still counted as running.
        PageManager.Change("Home");
        Settle();
        Assert.Equal("Home", World.All<Page>().Single(page => page.IsOn).GetName());
    }

    [Fact]
    public void An_unknown_page_changes_nothing()
    {
        PageManager.Change("Home");
        Settle();
        PageManager.Change("Away");
        Settle();
        Assert.True(PageManager.CurrentPage is Page { IsOn: true });
    }

    [Fact]
    public void A_change_leaves_the_locks_of_others_alone()
    {
        using (ScreenLock.Lock("buying"))
        {
            PageManager.Change("Home");
            // Waits on IsChanging instead of calling Settle, so that AssertQuiet runs after
            // "buying" is released. The change must not release that lock when it ends.
            stage.Until(() => !PageManager.IsChanging);
            Assert.True(ScreenLock.IsLock);
        }
        AssertQuiet();
    }

    [Fact]
    public void The_back_key_goes_to_the_top_screen_and_is_lost_while_the_game_is_busy()
    {
        PageManager.Change("Home");
        Settle();
        PopupManager.Show("A");
        stage.Press(Key.Escape);
        Settle();
        PopupManager.Show("B");
        Settle();
        PageManager.Change("Play");
        Settle();
        TakeCalls();
        using (ScreenLock.Lock()) stage.Press(Key.Escape);
        // The presses during A's opening and under the lock had no effect, so both popups are
        // still open. Of these three, the first closes B and leaves A, the second closes A, and
        // the third reaches the page Play.
        foreach (string? left in (string?[])["A", null, null])
        {
            stage.Press(Key.Escape);
            Settle();
            Assert.Equal(left, PopupManager.CurrentPopup?.GetName());
        }
        Assert.Equal("Play.escape", TakeCalls()[^1]);
    }

    sealed class Listener(string name) : IEscapeListener
    {
        public void OnEscape() => calls.Add(name);
    }

    [Fact]
    public void Pages_popups_and_others_hear_the_back_key_in_one_order()
    {
        var keys = EscapeButtonHandler.Instance;
        PageManager.Change("Home");
        Settle();
        keys.PushListener(new Listener("between"));
        PopupManager.Show("A");
        stage.Press(Key.Escape); // the popup is still opening
        Settle();
        // From the bottom the order is now below, Home, between, A, above: index 0 lies under the
        // page, and a push goes on top.
        keys.Insert(0, new Listener("below"));
        keys.PushListener(new Listener("above"));
        TakeCalls();
        // A plain listener hears the key even under a lock, unlike the popup in the test before.
        using (ScreenLock.Lock()) stage.Press(Key.Escape);
        Assert.Equal(["above"], TakeCalls());
        keys.PopListener();
        stage.Press(Key.Escape);
        Settle();
        Assert.Null(PopupManager.CurrentPopup);
        TakeCalls();
        // Popping whoever has just heard the key lets the next press reach the one below.
        for (int i = 0; i < 3; i++)
        {
            stage.Press(Key.Escape);
            keys.PopListener();
        }
        Assert.Equal(["between", "Home.escape", "below"], TakeCalls());

        PopupManager.Show("B");
        Settle();
        // B no longer hears the key after this and stays open. Play registers when it is opened,
        // so it hears the next press although B is still shown.
        keys.ClearListeners();
        stage.Press(Key.Escape);
        PageManager.Change("Play");
        Settle();
        Assert.Equal("B", PopupManager.CurrentPopup?.GetName());
        TakeCalls();
        stage.Press(Key.Escape);
        Assert.Equal(["Play.escape"], TakeCalls());
    }

    [Fact]
    public void A_popup_that_is_cleared_away_as_it_comes_leaves_the_back_key_to_the_page()
    {
        PageManager.Change("Home");
        // Clear runs from within the event of the popup's own entering. A must not stay registered
        // for the key afterwards, or Home would not hear it.
        PopupEvent.OnDidEnter += PopupManager.Clear;
        PopupManager.Show("A");
        Settle();
        PopupEvent.OnDidEnter -= PopupManager.Clear;
        TakeCalls();
        stage.Press(Key.Escape);
        Assert.Equal(["Home.escape"], TakeCalls());
    }
}
