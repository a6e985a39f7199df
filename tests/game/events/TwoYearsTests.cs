namespace Zephra.Game.Tests;

/// <summary>
/// The player visits the lobby for two years, plays the events of the day, and ends the game as soon as enough levels are cleared.
/// </summary>
public sealed class TwoYearsTests
{
    const int EventLevelsAVisit = 5, WeekendLevelsAVisit = 2;

    static readonly DateTime begin = new(2027, 1, 9, 12, 0, 0), end = begin.AddYears(2);

    readonly GameFlow flow = new(cleared: 60);

    /// <summary>
    /// The number of levels that were cleared in each event. An event is known by its title and the year in which it begins.
    /// </summary>
    readonly Dictionary<(string Title, int Year), int> cleared = [];

    /// <summary>The events whose start and end the lobby has announced, in order.</summary>
    readonly List<(string Title, int Year)> begun = [], ended = [];
    readonly HashSet<DateTime> weekends = [], weekendsBegun = [];
    int prizeCoins, chests, weekendsEnded;
    DateTime now;

    DateTime Saturday => now.Date.AddDays(-((int)now.DayOfWeek + 1) % 7);

    void Visit()
    {
        SetTime(now);
        StarterKitManager.SetShownPopup(); // else this offer would come in between
        var queue = new LobbyQueue(World.Find<TabMainPageHome>()!).Run();
        for (int frames = 0; !queue.IsCompleted; frames++)
        {
            Assert.True(frames < 5000, $"There's no way out of {GameFlow.Popup}");
            flow.Stage.Frames();
            if (PopupManager.CurrentPopup is Component popup && !PopupManager.IsChanging && !ScreenMultiLock.IsLock) Answer(popup.Owner);
        }
        if (EventManager.IsActivated()) PlayEvent(EventManager.Running!);
        if (CustomAdventureManager.IsShow()) PlayWeekend();
    }

    /// <summary>Closes a popup. What it says must be true now, and new to the player.</summary>
    void Answer(SceneObject popup)
    {
        // Only two kinds of popups may open above another one: those of the season pass, and errors, since no services tell who is in the
        // league.
        Assert.True(PopupManager.GetPopupStackCount() == 1
            || PopupManager.IsOpen(nameof(PremiumPassPopup)) || popup.Name == nameof(ErrorPopup));
        int coins = Wallet.GetItemCount("coin");
        if (popup.Name is nameof(EventRewardPopup) or nameof(PremiumPassLastRewardPopup))
        {
            if (!popup.Find("btnClaim")!.IsLive) return;
            flow.Tap("btnClaim");
            if (popup.Name == nameof(EventRewardPopup)) prizeCoins += Wallet.GetItemCount("coin") - coins;
            return;
        }
        bool isStart = popup.Find("btnPlay")?.IsLive == true;
        if (popup.Name == nameof(EventAlarmPopup))
        {
            var info = EventManager.EventInfos.Single(info =>
                popup.All<Label>().Any(label => label.Text == LocalizationHelper.GetString(info.Title)));
            if (isStart) begun.Add((info.Title, info.GetLastEventYear()));
            else ended.Add((info.Title, Enumerable.Range(2026, 3).Last(year => info.EndIn(year) <= now)));
        }
        else if (popup.Name == nameof(EventOfferPopup)) Assert.NotNull(EventManager.Running);
        else if (popup.Name == nameof(AdventureEventPopup))
        {
            if (!isStart) weekendsEnded++;
            else Assert.True(weekendsBegun.Add(Saturday));
        }
        flow.Stage.Press(Key.Escape);
    }

    void PlayEvent(EventInfo info)
    {
        EventManager.SetLastEventType();
        int next = EventManager.GetCurrEventLevelIndex(info.Type);
        foreach (var level in info.Levels.levelRecords.Skip(next).Take(EventLevelsAVisit))
        {
            level.record.isClear = true;
            level.SaveContext();
        }
        cleared[(info.Title, info.GetLastEventYear())] = next + EventLevelsAVisit;
    }

    void PlayWeekend()
    {
        weekends.Add(Saturday);
        CustomAdventureManager.EnterEvent();
        for (int i = 0; i < WeekendLevelsAVisit; i++)
        {
            CustomAdventureManager.SetResult(true);
            if (CustomAdventureManager.OpenChest()) chests++;
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(100)]
    public void Everything_comes_and_goes_in_its_time(int interval)
    {
        flow.Stage.Seconds(1); // the lobby's own queue is done after a second
        MainPage.IsVisitedPlayPage = true; // the lobby then shows offers, too
        PremiumPassManager.DidShowTutorial = TeamManager.HasShownTutorial = true;
        for (now = begin; now < end; now = now.AddDays(interval)) Visit();
        now = end;
        Visit();

        Assert.Equal(cleared.Keys, begun);
        Assert.Equal(cleared.Keys, ended);
        int prizes = cleared.Values.Sum(levels => levels >= 10 ? 250 : levels >= 5 ? 100 : 0);
        Assert.Equal(prizes, prizeCoins);
        Assert.Equal(weekends, weekendsBegun);
        Assert.Equal(weekends.Count, weekendsEnded); // the player never opens a weekend's second chest
        Assert.Equal(interval == 1 ? weekends.Count : 0, chests);
    }
}
