namespace Zephra.Game.Tests;

public class LobbyQueueTests
{
    readonly GameFlow flow = new(cleared: 4);
    readonly List<string> shown = [];

    /// <summary>The lobby's own queue is through then.</summary>
    public LobbyQueueTests()
    {
        flow.Stage.Seconds(1);
        UninvitedCards.BeginAnew();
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

    /// <summary>Who comes with a game from another computer may have missed a dozen introductions. What he knows isn't held back.</summary>
    [Fact]
    public void NewPartsOfTheGameIntroduceThemselvesOneAVisit()
    {
        LobbyQueue.met.Value = ["league"];
        var queue = new LobbyQueue(Home, [.. "league race pass".Split(' ').Select(name => Card(LobbyNews.Beginning, name))]);
        foreach (string expected in (string[])["league race", "league race pass"])
        {
            Visit(queue);
            Assert.Equal(expected, string.Join(' ', shown));
        }
    }

    /// <summary>Two cards at most lie before his next level; prizes don't count, and none of them waits.</summary>
    [Fact]
    public void WhoHasBeenAwayGetsHisPrizesAtOnceAndIsToldALittleAVisit()
    {
        var queue = new LobbyQueue(Home,
        [
            Card(LobbyNews.Urgent, "update"), Card(LobbyNews.Prize, "gift"), Card(LobbyNews.Prize, "cup"), Card(LobbyNews.Prize, "ball"),
            Card(LobbyNews.Beginning, "race"), Card(LobbyNews.Beginning, "league"), Card(LobbyNews.Beginning, "pass"),
            Card(LobbyNews.Offer, "sale"),
        ]);
        LobbyQueue.met.Value = ["race", "league", "pass", "sale"];
        foreach (string expected in (string[])["update gift cup ball race league", "pass sale"])
        {
            int before = shown.Count;
            Visit(queue);
            Assert.Equal(expected, string.Join(' ', shown.Skip(before)));
        }
    }

    /// <summary>Such as the star league's invitation and its table.</summary>
    [Fact]
    public void WhatLeadsOnToAnotherCardWaitsUntilThereIsRoomForBoth()
    {
        LobbyQueue.met.Value = ["race", "league"];
        var queue = new LobbyQueue(Home, [Card(LobbyNews.Beginning, "race"), Card(LobbyNews.Beginning, "league") with { Cards = 2 }]);
        foreach (string expected in (string[])["race", "race league"])
        {
            Visit(queue);
            Assert.Equal(expected, string.Join(' ', shown));
        }
    }

    /// <summary>The helper's card is the second one then.</summary>
    [Fact]
    public void BeforeALevelThatExplainsAHelperOneCardIsEnough()
    {
        Root.Data.gameData.record.currentLevelIndex = Opening.Hammer.Level - 1;
        LobbyQueue.met.Value = ["race", "league"];
        Visit(new LobbyQueue(Home,
            [Card(LobbyNews.Prize, "gift"), Card(LobbyNews.Beginning, "race"), Card(LobbyNews.Beginning, "league")]));
        Assert.Equal(["gift", "race"], shown);
    }

    /// <summary>The player comes from a level and closes all that is shown.</summary>
    void Visit(LobbyQueue queue)
    {
        UninvitedCards.BeginAnew();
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
