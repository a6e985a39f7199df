/*
 * Checks how PopupManager stacks popups, queues them and answers whoever asked for them. Popups
 * record their hooks in the shared calls list, which TakeCalls reads and empties. The helpers Show
 * and Close let a change settle, while tests that look into the middle of one call PopupManager
 * directly and move the clock themselves. The task for a popup ends with the result it was closed
 * with, with Refused if it could not be shown, or with null if its scene ended or it was cleared
 * away.
 */
namespace Zephra.Game.Tests;

public sealed class PopupManagerTests : UiWorld
{
    /// <summary>
    /// Hands the task back without waiting for it, since it completes when the popup closes and not
    /// when it has opened.
    /// </summary>
    Task<object?> Show(string name, object? param = null)
    {
        var answer = PopupManager.ShowAsync(name, param);
        Settle();
        return answer;
    }

    void Close(object? result = null)
    {
        PopupManager.Close(result);
        Settle();
    }

    void Settle()
    {
        stage.Until(() => !PopupManager.IsChanging);
        AssertQuiet();
    }

    [Fact]
    public void A_popup_comes_and_goes_in_order_and_hands_back_what_it_was_closed_with()
    {
        var answer = PopupManager.ShowAsync("A", 1);
        Assert.Equal(["A.will enter1"], TakeCalls());
        Assert.True(PopupManager.IsChanging && ScreenMultiLock.IsLock && PopupManager.CurrentPopup!.IsPlayingAnimation);
        Settle();
        Assert.Equal(["A.did enter1"], TakeCalls());
        Assert.False(PopupManager.CurrentPopup!.IsPlayingAnimation);

        var result = new object();
        PopupManager.Close(result);
        Assert.Equal(["A.will leave"], TakeCalls());
        // The answer has to wait for the leaving to finish: it is still pending after will leave
        // and is given once did leave has run.
        Assert.False(answer.IsCompleted);
        Settle();
        Assert.Equal(["A.did leave"], TakeCalls());
        Assert.Same(result, stage.Until(answer));
    }

    [Fact]
    public void A_popup_that_takes_long_to_build_comes_a_frame_later_unless_the_scene_has_ended_by_then()
    {
        stage.Frames(1); // with this budget, only one continuation runs in a frame: none may be left from before
        Loop.FrameBudget = 0;
        try
        {
            var answer = PopupManager.ShowAsync("A");
            Assert.True(PopupManager.IsChanging);
            Assert.Empty(TakeCalls());
            // Usually will enter runs inside the call; here the building has used up the budget,
            // so it is put off.
            stage.Frames(2);
            Assert.Equal(["A.will enter"], TakeCalls());
            PopupManager.Clear();
            Assert.Null(stage.Until(answer));
            TakeCalls();
            answer = PopupManager.ShowAsync("B");
            PopupManager.Clear();
            Assert.Null(stage.Until(answer));
            // B was cleared before its delayed entry. These frames give a leftover continuation
            // the chance to run will enter, which must not happen.
            stage.Frames(3);
            Assert.DoesNotContain("B.will enter", TakeCalls());
            Assert.False(PopupManager.IsChanging);
        }
        finally
        {
            Loop.FrameBudget = double.PositiveInfinity;
        }
    }

    [Fact]
    public void Each_popup_is_drawn_above_the_one_below()
    {
        Show("A");
        Show("B");
        var (lower, upper) = (FindPopup("A"), FindPopup("B"));
        // By themselves the canvases have the orders 10 and 20, as the last assertion shows. Each
        // popup adds one more than the highest order below it: A adds 1 and gets 11 and 21, B adds
        // 22 and gets 32 and 42.
        Assert.Equal([11, 21, 32, 42], lower.All<Canvas>().Concat(upper.All<Canvas>()).Select(canvas => canvas.Order));
        PopupManager.Close(destroy: false);
        Settle();
        Assert.Equal([10, 20], upper.All<Canvas>(withInactive: true).Select(canvas => canvas.Order));
    }

    [Fact]
    public void What_cannot_be_shown_is_refused_and_keeps_nobody_waiting()
    {
        bool calledBack = false;
        var first = PopupManager.ShowAsync("A");
        PopupManager.Show("B", _ => calledBack = true); // refused while A is still opening
        var second = PopupManager.ShowAsync("B"); // waits until A is open
        // A is already on its way, so asking for it a second time is refused.
        var again = PopupManager.ShowAsync("A");
        stage.Seconds(1);
        Assert.Equal(["A.will enter", "A.did enter", "B.will enter", "B.did enter"], TakeCalls());
        Assert.Same(PopupManager.Refused, stage.Until(again));
        Assert.Same(PopupManager.Refused, stage.Until(Show("nowhere")));
        Assert.Same(PopupManager.Refused, stage.Until(PopupManager.QueueAsync("nowhere")));
        // A refused Show does not run its callback, whereas a refused task completes with Refused.
        // The tasks of A and B are pending because both are still open.
        Assert.False(calledBack || first.IsCompleted || second.IsCompleted);
    }

    /// <summary>An error can be shown at any moment, also above a popup that shows what was bought and then closes.</summary>
    [Fact]
    public void A_popup_that_is_done_waits_until_the_player_has_read_what_came_above_it()
    {
        var lower = Show("A");
        var upper = PopupManager.ShowAsync("B");
        // Called on A directly, because the key itself would go to the popup on top. B is still
        // opening at this moment.
        World.All<Popup>().Single(popup => popup.GetName() == "A").OnEscape();
        Settle();
        Assert.Equal("B", PopupManager.CurrentPopup!.GetName());
        Close("read");
        stage.Seconds(1);
        // A's own result, "escape", is kept while B is open and handed over after B has gone.
        Assert.Equal(("read", "escape"), (stage.Until(upper), stage.Until(lower)));
        AssertQuiet();
    }

    [Fact]
    public void Queued_popups_follow_one_another_behind_what_the_callback_shows()
    {
        PopupManager.Show("A", _ => PopupManager.Show("D"));
        Settle();
        PopupManager.Queue("B", 1);
        var last = PopupManager.QueueAsync("C", 2);
        // A's callback shows D before the queue is served, so B waits until D has closed as well.
        Close();
        Assert.Equal("D", PopupManager.CurrentPopup!.GetName());
        TakeCalls();
        Close();
        Close();
        Assert.Equal(["B.will enter1", "B.did enter1", "C.will enter2", "C.did enter2"], TakeCalls().Where(hook => hook.Contains("enter")));
        Close("end");
        Assert.Equal("end", stage.Until(last));
    }

    [Theory]
    [InlineData("immediately"), InlineData("all"), InlineData("while it goes")]
    public void A_queued_popup_is_shown_however_the_one_before_it_closes(string how)
    {
        Show("A");
        Show("B");
        if (how != "while it goes") PopupManager.Queue("C");
        if (how == "all") PopupManager.CloseAllImmediate("over");
        else if (how == "immediately") PopupManager.CloseImmediate();
        else
        {
            // Removes B at once, so that the next call starts closing A and C joins the queue
            // while A is leaving.
            PopupManager.CloseImmediate();
            PopupManager.Close();
            PopupManager.Queue("C");
        }
        stage.Seconds(1);
        // In the case "immediately" only B has gone, so C opens above A; in the others nothing is
        // left below it.
        Assert.Equal("C", PopupManager.CurrentPopup?.GetName());
        AssertQuiet();
    }

    [Fact]
    public void A_popup_that_is_shown_again_when_it_closes_is_made_anew()
    {
        PopupManager.Show("A", _ => PopupManager.Show("A"));
        Settle();
        var first = FindPopup("A");
        // The callback asks for A while the old A is being closed. It must get a new object,
        // because the old one is about to be destroyed.
        Close();
        Assert.NotSame(first, FindPopup("A"));
        Assert.True(first.IsDestroyed);
        PopupManager.Queue("A");
        // The queue asks for the very popup that closes here, this time without destroying it, and
        // A must still be open afterwards.
        PopupManager.Close(destroy: false);
        Settle();
        Assert.Equal("A", PopupManager.CurrentPopup!.GetName());
    }

    /// <summary>
    /// "A.will enter" is not among these, since a failure there refuses the popup, as the next test
    /// shows.
    /// </summary>
    [Theory]
    [InlineData("A.did enter"), InlineData("A.will leave"), InlineData("A.did leave")]
    public void A_failing_hook_does_not_stop_a_change(string hook)
    {
        Popup.FailsIn = hook;
        var answer = Show("A");
        Close("closed");
        Assert.Equal("closed", stage.Until(answer));
    }

    [Fact]
    public void A_popup_that_fails_to_enter_is_taken_back()
    {
        Popup.FailsIn = "A.will enter";
        Show("B");
        Assert.Same(PopupManager.Refused, stage.Until(Show("A")));
        Assert.Equal("B", PopupManager.CurrentPopup!.GetName());
        // A gets did leave although it never finished entering, and B is on top again.
        Assert.Equal("A.did leave", TakeCalls()[^1]);
    }

    [Fact]
    public void A_new_scene_ends_all_that_was_open_coming_or_queued()
    {
        PopupManager.Show("A", _ => PopupManager.Show("A"));
        Settle();
        // When the next scene comes, B is open, C is queued and D is still opening, with A open at
        // the bottom.
        Task<object?>[] answers = [Show("B"), PopupManager.QueueAsync("C"), PopupManager.ShowAsync("D")];
        new SceneObject("next scene") { new OverlayParent() }.SetParent(null);
        Assert.All(answers, answer => Assert.Null(stage.Until(answer)));
        Settle();
        // The end of the scene also runs A's callback, and the A that it asks for opens in the new
        // scene.
        Assert.Equal("A", PopupManager.CurrentPopup!.GetName());
        foreach (string name in (string[])["B", "C", "D"]) Show(name);
        // The new A and the three shown here make four. A name still held as open or queued from
        // the old scene would have been refused.
        Assert.Equal(4, PopupManager.GetPopupStackCount());
    }

    [Fact]
    public void A_new_scene_ends_what_is_queued_behind_one_that_is_closing()
    {
        var closing = Show("A");
        PopupManager.Close("result");
        // Both are queued while A is already closing. A keeps the result it was closed with, while
        // those behind it end with null and never open.
        Task<object?>[] queued = [PopupManager.QueueAsync("B"), PopupManager.QueueAsync("C")];
        new SceneObject("next scene") { new OverlayParent() }.SetParent(null);
        Settle();
        Assert.Equal("result", stage.Until(closing));
        Assert.All(queued, answer => Assert.Null(stage.Until(answer)));
        Assert.Null(PopupManager.CurrentPopup);
    }

    [Fact]
    public void All_can_be_closed_at_once_from_the_top_down()
    {
        List<string> closed = [];
        foreach (string name in (string[])["A", "B", "C"])
        {
            PopupManager.Show(name, result => closed.Add(name + result));
            Settle();
        }
        PopupManager.CloseAllImmediate(1);
        // The callbacks run from the top of the stack to the bottom, each with the same result.
        Assert.Equal(["C1", "B1", "A1"], closed);
        AssertQuiet();
        Assert.Null(PopupManager.CurrentPopup);
    }

    [Fact]
    public void Popups_of_a_scene_stay_when_they_close_and_go_with_their_scene()
    {
        // Own is part of the scene's tree, so closing hides it without destroying it, and it stays
        // known until the scene itself is destroyed.
        var scene = new SceneObject("scene") { new PopupParent(), new SceneObject("Own") { new Popup() } };
        scene.SetParent(null);
        Show("Own");
        Close();
        Assert.True(PopupManager.Contains("Own"));
        scene.DestroyNow();
        Assert.False(PopupManager.Contains("Own"));
    }

    [Fact]
    public void Its_known_since_when_no_popup_is_open()
    {
        Assert.True(PopupManager.IsAllPopupClosedWithin(3));
        PopupManager.Show("A");
        var stable = PopupManager.WaitStable();
        Assert.False(stable.IsCompleted);
        stage.Until(stable);
        // While a popup is open the answer is false even for zero seconds.
        Assert.False(PopupManager.IsChanging || PopupManager.IsAllPopupClosedWithin(0));
        PopupManager.CloseAllImmediate();
        // The method turns true once no popup has been open for at least the given time: false
        // after 2.9 seconds, true after 3.1. Before the first popup it is true from the start.
        stage.Seconds(2.9);
        Assert.False(PopupManager.IsAllPopupClosedWithin(3));
        stage.Seconds(0.2);
        Assert.True(PopupManager.IsAllPopupClosedWithin(3));
    }

    sealed class Lasting : CanvasPopupHandler;

    /// <summary>An animation for the popup B only.</summary>
    sealed class ForB : IGlobalPopupAnimation
    {
        public bool CanAnimateIn(string popupName) => popupName == "B";
        public bool CanAnimateOut(string popupName) => false;
        /// <summary>
        /// Lasts twice the half second that the test waits, so B is still entering when the hooks
        /// are compared, while A, which this animation declines, has long finished.
        /// </summary>
        public Task AnimationIn() => After.Seconds(1);
        public Task AnimationOut() => Task.CompletedTask;
    }

    [Fact]
    public void A_popup_may_go_on_while_it_is_hidden()
    {
        var own = Canvas.Screen("Own", 0);
        own.Add(new Lasting());
        own.Add(new TouchArea());
        new SceneObject("scene") { new PopupParent(), own }.SetParent(null);
        // While hidden, the object stays live but the pointer finds nothing there. The second
        // round proves that closing restores this state and that the popup can open again.
        for (int i = 0; i < 2; i++)
        {
            Assert.True(own.IsLive && Pointer.ObjectAt(default) == null);
            PopupManager.Show("Own");
            Assert.Same(own, Pointer.ObjectAt(default));
            PopupManager.Close();
        }
    }

    [Fact]
    public void One_animation_can_take_the_place_of_others()
    {
        PopupManager.GlobalAnimation = new ForB();
        PopupManager.Show("A");
        stage.Seconds(0.5);
        PopupManager.Show("B");
        stage.Seconds(0.5);
        Assert.Equal(["A.will enter", "A.did enter", "B.will enter"], TakeCalls());
        // Taken away again, as it would otherwise go on animating every B in later tests.
        PopupManager.GlobalAnimation = null;
    }

    [Fact]
    public void Popups_of_the_pool_outlive_their_scene_too()
    {
        PopupManager.MemoryPolicy = new PopupPoolPolicy();
        Show("A");
        // A is closed before its scene goes, so the pool has to keep it. It must come back active
        // in the next scene, and once more after another closing.
        PopupManager.CloseImmediate();
        Scenes.Add("next", () => new SceneObject("next"));
        Scenes.Load("next");
        stage.Frames(2);
        Show("A");
        Assert.True(PopupManager.CurrentPopup!.IsActivePopup());
        Close();
        Show("A");
        Assert.True(PopupManager.CurrentPopup!.IsActivePopup());
    }
}
