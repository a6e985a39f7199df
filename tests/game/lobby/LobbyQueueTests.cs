namespace Zephra.Game.Tests;

public class LobbyQueueTests
{
    readonly GameFlow flow = new(cleared: 4);
    readonly List<string> shown = [];

    /// <summary>The lobby's own queue is through then.</summary>
    public LobbyQueueTests()
    {
        flow.Stage.Seconds(1);
    }

    static TabMainPageHome Home => World.Find<TabMainPageHome>()!;

    LobbyStep Card(LobbyNews kind, string name, bool isDue = true) => new(kind, name, () => isDue && !shown.Contains(name), _ =>
    {
        Assert.Null(GameFlow.Popup);
        shown.Add(name);
        return ConnectedFailPopup.Open();
    });

    /// <summary>A second visit finds the first one's queue going on.</summary>
    [Fact]
    public void OneCardFollowsTheOtherHoweverOftenThePlayerComes()
    {
        var queue = new LobbyQueue(Home,
        [
            Card(LobbyNews.Prize, "first"),
            Card(LobbyNews.Prize, "not due", false),
            new(LobbyNews.Prize, "failing", static () => true, _ => throw new InvalidOperationException("fails as it should")),
            Card(LobbyNews.Prize, "second"),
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

    /// <summary>Though the last visit's queue still waits for something.</summary>
    [Fact]
    public void WhatIsDueSinceThenIsShownAtTheNextVisit()
    {
        bool isReady = false, isDue = false;
        var queue = new LobbyQueue(Home,
            [new(LobbyNews.Prize, "due later", () => isDue, _ => Task.FromResult(isDue = false)),
                new(LobbyNews.Prize, "wait", () => !isReady, _ => After.Until(() => isReady))]);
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
        var queue = new LobbyQueue(Home, [new(LobbyNews.Urgent, "wait", static () => true, _ => After.Until(() => isReady)),
            Card(LobbyNews.Prize, "late")]);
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
