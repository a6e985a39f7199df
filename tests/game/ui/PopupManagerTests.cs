namespace Zephra.Game.Tests;

public class PopupManagerTests : UiWorld
{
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
    public void APopupComesAndGoesInOrderAndHandsBackWhatItWasClosedWith()
    {
        var answer = PopupManager.ShowAsync("A", 1);
        Assert.Equal(["A.will enter1"], Told());
        Assert.True(PopupManager.IsChanging && ScreenMultiLock.IsLock && PopupManager.CurrentPopup!.IsPlayingAnimation);
        Settle();
        Assert.Equal(["A.did enter1"], Told());
        Assert.False(PopupManager.CurrentPopup!.IsPlayingAnimation);

        var result = new object();
        PopupManager.Close(result);
        Assert.Equal(["A.will leave"], Told());
        Assert.False(answer.IsCompleted);
        Settle();
        Assert.Equal(["A.did leave"], Told());
        Assert.Same(result, stage.Until(answer));
    }

    [Fact]
    public void OneThatTakesLongToBuildComesAFrameLaterUnlessTheSceneHasEndedByThen()
    {
        stage.Frames(1); // with this budget, only one continuation runs in a frame: none may be left from before
        Loop.FrameBudget = 0;
        try
        {
            var answer = PopupManager.ShowAsync("A");
            Assert.True(PopupManager.IsChanging);
            Assert.Empty(Told());
            stage.Frames(2);
            Assert.Equal(["A.will enter"], Told());
            PopupManager.Clear();
            Assert.Null(stage.Until(answer));
            Told();
            answer = PopupManager.ShowAsync("B");
            PopupManager.Clear();
            Assert.Null(stage.Until(answer));
            stage.Frames(3);
            Assert.DoesNotContain("B.will enter", Told());
            Assert.False(PopupManager.IsChanging);
        }
        finally
        {
            Loop.FrameBudget = double.PositiveInfinity;
        }
    }

    [Fact]
    public void EachPopupIsDrawnAboveTheOneBelow()
    {
        Show("A");
        Show("B");
        var (lower, upper) = (Open("A"), Open("B"));
        Assert.Equal([11, 21, 32, 42], lower.All<Canvas>().Concat(upper.All<Canvas>()).Select(canvas => canvas.Order));
        PopupManager.Close(destroy: false);
        Settle();
        Assert.Equal([10, 20], upper.All<Canvas>(withInactive: true).Select(canvas => canvas.Order));
    }

    [Fact]
    public void WhatCannotBeShownIsRefusedAndKeepsNobodyWaiting()
    {
        bool calledBack = false;
        var first = PopupManager.ShowAsync("A");
        PopupManager.Show("B", _ => calledBack = true); // refused while A is still opening
        var second = PopupManager.ShowAsync("B"); // waits until A is open
        var again = PopupManager.ShowAsync("A");
        stage.Seconds(1);
        Assert.Equal(["A.will enter", "A.did enter", "B.will enter", "B.did enter"], Told());
        Assert.Same(PopupManager.Refused, stage.Until(again));
        Assert.Same(PopupManager.Refused, stage.Until(Show("nowhere")));
        Assert.Same(PopupManager.Refused, stage.Until(PopupManager.QueueAsync("nowhere")));
        Assert.False(calledBack || first.IsCompleted || second.IsCompleted);
    }

    /// <summary>An error can be shown at any moment, also above a popup that shows what was bought and then closes.</summary>
    [Fact]
    public void APopupThatIsDoneWaitsUntilThePlayerHasReadWhatCameAboveIt()
    {
        var lower = Show("A");
        var upper = PopupManager.ShowAsync("B");
        World.All<Popup>().Single(popup => popup.GetName() == "A").OnEscape();
        Settle();
        Assert.Equal("B", PopupManager.CurrentPopup!.GetName());
        Close("read");
        stage.Seconds(1);
        Assert.Equal(("read", "escape"), (stage.Until(upper), stage.Until(lower)));
        AssertQuiet();
    }

    [Fact]
    public void QueuedPopupsFollowOneAnotherBehindWhatTheCallbackShows()
    {
        PopupManager.Show("A", _ => PopupManager.Show("D"));
        Settle();
        PopupManager.Queue("B", 1);
        var last = PopupManager.QueueAsync("C", 2);
        Close();
        Assert.Equal("D", PopupManager.CurrentPopup!.GetName());
        Told();
        Close();
        Close();
        Assert.Equal(["B.will enter1", "B.did enter1", "C.will enter2", "C.did enter2"], Told().Where(hook => hook.Contains("enter")));
        Close("end");
        Assert.Equal("end", stage.Until(last));
    }

    [Theory]
    [InlineData("immediately"), InlineData("all"), InlineData("while it goes")]
    public void AQueuedPopupIsShownHoweverTheOneBeforeItCloses(string how)
    {
        Show("A");
        Show("B");
        if (how != "while it goes") PopupManager.Queue("C");
        if (how == "all") PopupManager.CloseAllImmediate("over");
        else if (how == "immediately") PopupManager.CloseImmediate();
        else
        {
            PopupManager.CloseImmediate();
            PopupManager.Close();
            PopupManager.Queue("C");
        }
        stage.Seconds(1);
        Assert.Equal("C", PopupManager.CurrentPopup?.GetName());
        AssertQuiet();
    }

    [Fact]
    public void WhoeverShowsTheSamePopupAgainWhenItClosesGetsItAnew()
    {
        PopupManager.Show("A", _ => PopupManager.Show("A"));
        Settle();
        var first = Open("A");
        Close();
        Assert.NotSame(first, Open("A"));
        Assert.True(first.IsDestroyed);
        PopupManager.Queue("A");
        PopupManager.Close(destroy: false);
        Settle();
        Assert.Equal("A", PopupManager.CurrentPopup!.GetName());
    }

    [Theory]
    [InlineData("A.did enter"), InlineData("A.will leave"), InlineData("A.did leave")]
    public void AFailingHookDoesNotStopAChange(string hook)
    {
        Popup.FailsIn = hook;
        var answer = Show("A");
        Close("closed");
        Assert.Equal("closed", stage.Until(answer));
    }

    [Fact]
    public void APopupThatFailsToEnterIsTakenBack()
    {
        Popup.FailsIn = "A.will enter";
        Show("B");
        Assert.Same(PopupManager.Refused, stage.Until(Show("A")));
        Assert.Equal("B", PopupManager.CurrentPopup!.GetName());
        Assert.Equal("A.did leave", Told()[^1]);
    }

    [Fact]
    public void ANewSceneEndsAllThatWasOpenComingOrQueued()
    {
        PopupManager.Show("A", _ => PopupManager.Show("A"));
        Settle();
        Task<object?>[] answers = [Show("B"), PopupManager.QueueAsync("C"), PopupManager.ShowAsync("D")];
        new SceneObject("next scene") { new OverlayParent() }.SetParent(null);
        Assert.All(answers, answer => Assert.Null(stage.Until(answer)));
        Settle();
        Assert.Equal("A", PopupManager.CurrentPopup!.GetName());
        foreach (string name in (string[])["B", "C", "D"]) Show(name);
        Assert.Equal(4, PopupManager.GetPopupStackCount());
    }

    [Fact]
    public void ANewSceneEndsWhatIsQueuedBehindOneThatIsClosing()
    {
        var closing = Show("A");
        PopupManager.Close("result");
        Task<object?>[] queued = [PopupManager.QueueAsync("B"), PopupManager.QueueAsync("C")];
        new SceneObject("next scene") { new OverlayParent() }.SetParent(null);
        Settle();
        Assert.Equal("result", stage.Until(closing));
        Assert.All(queued, answer => Assert.Null(stage.Until(answer)));
        Assert.Null(PopupManager.CurrentPopup);
    }

    [Fact]
    public void AllCanBeClosedAtOnceFromTheTopDown()
    {
        List<string> closed = [];
        foreach (string name in (string[])["A", "B", "C"])
        {
            PopupManager.Show(name, result => closed.Add(name + result));
            Settle();
        }
        PopupManager.CloseAllImmediate(1);
        Assert.Equal(["C1", "B1", "A1"], closed);
        AssertQuiet();
        Assert.Null(PopupManager.CurrentPopup);
    }

    [Fact]
    public void PopupsOfASceneStayWhenTheyCloseAndGoWithTheirScene()
    {
        var scene = new SceneObject("scene") { new PopupParent(), new SceneObject("Own") { new Popup() } };
        scene.SetParent(null);
        Show("Own");
        Close();
        Assert.True(PopupManager.Contains("Own"));
        scene.DestroyNow();
        Assert.False(PopupManager.Contains("Own"));
    }

    [Fact]
    public void ItsKnownSinceWhenNoPopupIsOpen()
    {
        Assert.True(PopupManager.IsAllPopupClosedWithin(3));
        PopupManager.Show("A");
        var stable = PopupManager.WaitStable();
        Assert.False(stable.IsCompleted);
        stage.Until(stable);
        Assert.False(PopupManager.IsChanging || PopupManager.IsAllPopupClosedWithin(0));
        PopupManager.CloseAllImmediate();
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
        public Task AnimationIn() => After.Seconds(1);
        public Task AnimationOut() => Task.CompletedTask;
    }

    [Fact]
    public void APopupMayGoOnWhileItIsHidden()
    {
        var own = Canvas.Screen("Own", 0);
        own.Add(new Lasting());
        own.Add(new TouchArea());
        new SceneObject("scene") { new PopupParent(), own }.SetParent(null);
        for (int i = 0; i < 2; i++)
        {
            Assert.True(own.IsLive && Pointer.ObjectAt(default) == null);
            PopupManager.Show("Own");
            Assert.Same(own, Pointer.ObjectAt(default));
            PopupManager.Close();
        }
    }

    [Fact]
    public void OneAnimationCanTakeThePlaceOfOthers()
    {
        PopupManager.GlobalAnimation = new ForB();
        PopupManager.Show("A");
        stage.Seconds(0.5);
        PopupManager.Show("B");
        stage.Seconds(0.5);
        Assert.Equal(["A.will enter", "A.did enter", "B.will enter"], Told());
        PopupManager.GlobalAnimation = null;
    }

    [Fact]
    public void PopupsOfThePoolOutliveTheirSceneToo()
    {
        PopupManager.MemoryPolicy = new PopupPoolPolicy();
        Show("A");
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
