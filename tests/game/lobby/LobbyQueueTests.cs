namespace Zephra.Game.Tests;

public class LobbyQueueTests
{
    readonly GameFlow flow = new(cleared: 3);
    readonly List<string> shown = [];

    /// <summary>The lobby's own queue is through then.</summary>
    public LobbyQueueTests()
    {
        flow.Stage.Seconds(1);
        LobbyQueue.BeginVisit();
    }

    static TabMainPageHome Home => World.Find<TabMainPageHome>()!;

    LobbyStep Notice(string name, bool isDue = true) => new(name, () => isDue && !shown.Contains(name), _ =>
    {
        Assert.Null(GameFlow.Popup);
        shown.Add(name);
        return ConnectedFailPopup.Open();
    });

    /// <summary>A second visit finds the first one's queue going on.</summary>
    [Fact]
    public void OnePopupFollowsTheOtherHoweverOftenThePlayerComes()
    {
        var queue = new LobbyQueue(Home,
        [
            Notice("first"),
            Notice("not due", false),
            new("failing", null, _ => throw new InvalidOperationException("fails as it should")),
            Notice("second"),
        ]);
        var run = queue.Run(null);
        Assert.True(queue.Run(null).IsCompleted);
        for (int count = 1; count <= 2; count++)
        {
            flow.Stage.Until(() => shown.Count == count);
            flow.Await(nameof(ConnectedFailPopup));
            flow.Tap("btnOk");
        }
        flow.Stage.Until(() => run.IsCompleted);
        Assert.Equal(["first", "second"], shown);
    }

    /// <summary>Who comes with a game from another computer may have missed a dozen introductions. What he knows isn't held back.</summary>
    [Fact]
    public void NewPartsOfTheGameIntroduceThemselvesOneAVisit()
    {
        LobbyStep[] lines = [Feature("league"), new("gift", null, Note("gift")), Feature("race"), Feature("closed", false),
            Feature("pass")];
        foreach (string expected in (string[])["league gift", "league gift race", "league gift race pass"])
        {
            shown.Clear();
            flow.Stage.Until(new LobbyQueue(Home, lines).Run(null));
            Assert.Equal(expected, string.Join(' ', shown));
        }

        Introduction Feature(string name, bool isDue = true) => new(name, () => isDue, Note(name));

        Func<TabMainPageHome, Task> Note(string name) => _ =>
        {
            shown.Add(name);
            return Task.CompletedTask;
        };
    }

    /// <summary>
    /// Two popups at most lie before his next level. What can't wait comes all the same, and nothing is sold before the news.
    /// </summary>
    [Fact]
    public void WhoHasBeenAwayIsToldALittleAVisit()
    {
        var queue = new LobbyQueue(Home,
            [Notice("gift"), Notice("league") with { Cards = 2 }, Notice("sale") with { IsOffer = true }, Notice("prize"),
                Notice("update") with { IsUrgent = true }, Notice("offer")]);
        foreach (string expected in (string[])["gift prize update", "gift prize update league sale"])
        {
            Visit(queue);
            Assert.Equal(expected, string.Join(' ', shown));
        }
    }

    /// <summary>Every visit begins with something that leaves no room for two popups.</summary>
    [Fact]
    public void NobodyWaitsTwiceForTheSameNews()
    {
        var queue = new LobbyQueue(Home, [Notice("gift") with { IsDue = null }, Notice("race") with { Cards = 2 },
            Notice("league") with { Cards = 2 }]);
        foreach (string expected in (string[])["gift", "gift race", "gift league", "gift"])
        {
            shown.RemoveAll(name => name == "gift");
            int known = shown.Count;
            Visit(queue);
            Assert.Equal(expected, string.Join(' ', shown.Skip(known)));
        }
    }

    /// <summary>The player comes from a level and closes all that is shown.</summary>
    void Visit(LobbyQueue queue)
    {
        LobbyQueue.BeginVisit();
        var run = queue.Run(null);
        flow.Stage.Until(() =>
        {
            if (GameFlow.Popup != null && !PopupManager.IsChanging && !ScreenMultiLock.IsLock) flow.Tap("btnOk");
            return run.IsCompleted;
        });
    }

    /// <summary>Though the last visit's queue still waits for something.</summary>
    [Fact]
    public void WhatIsDueSinceThenIsShownAtTheNextVisit()
    {
        bool isReady = false, isDue = false;
        var queue = new LobbyQueue(Home,
            [new("due later", () => isDue, _ => Task.FromResult(isDue = false)),
                new("wait", () => !isReady, _ => After.Until(() => isReady))]);
        queue.Run(null).Forget();
        flow.Stage.Seconds(1);
        isDue = true;
        queue.Run(null).Forget();
        flow.Stage.Seconds(1);
        Assert.True(isDue);
        isReady = true;
        flow.Stage.Seconds(0.5);
        Assert.False(isDue);
    }

    /// <summary>What he opens himself isn't covered, and nothing comes after him into a level.</summary>
    [Fact]
    public void TheQueueWaitsForThePlayerAndEndsWhenHeLeaves()
    {
        bool isReady = false;
        var queue = new LobbyQueue(Home, [new("wait", null, _ => After.Until(() => isReady)), Notice("late")]);
        var run = queue.Run(null);
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
        isReady = true;
        flow.Stage.Seconds(1);
        Assert.Equal(nameof(ReadyPopup), GameFlow.Popup);
        flow.Tap("btnPlay");
        flow.Stage.Until(() => run.IsCompleted);
        Assert.Empty(shown);
    }

    [Fact]
    public void TheNewsAreToldOnceAndNotToNewcomers()
    {
        Assert.False(UpdatePopup.CheckUpdatePopup());
        flow.Restart(static () => UpdatePopup.seen.Value = 0);
        flow.Await(nameof(UpdatePopup));
        flow.Tap("btnOk");
        flow.Await(null);
        flow.Restart();
        flow.Stage.Seconds(2);
        Assert.Null(GameFlow.Popup);

        Preferences.DeleteAll();
        Platform.IsTOSAgreed = true;
        flow.Restart();
        flow.Stage.Seconds(1);
        Assert.False(UpdatePopup.CheckUpdatePopup());
    }
}
