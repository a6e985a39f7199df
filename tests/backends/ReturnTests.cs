using QarthModule.SceneBase;
using Zephra.Game.Tests;

namespace Zephra.Backends.Tests;

/// <summary>What lies between a player who comes back and his next level.</summary>
public sealed class ReturnTests : TestServices
{
    DateTime now = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Local);

    void Start()
    {
        StartGame(now);
        Stage.Until(() => GameFlow.Page == nameof(MainPage) && !PageManager.IsChanging, 60);
    }

    /// <summary>The popups that come until nothing has come for three seconds. The player closes each.</summary>
    List<string> Cards()
    {
        List<string> cards = [];
        for (double quiet = 0; quiet < 3; quiet += 0.1)
        {
            Stage.Seconds(0.1);
            if (GameFlow.Popup is not { } popup) continue;
            quiet = 0;
            if (PopupManager.IsChanging || ScreenMultiLock.IsLock || ScreenLock.IsLock) continue;
            if (cards.LastOrDefault() != popup) cards.Add(popup);
            Stage.Press(Key.Escape);
            Stage.Seconds(0.5);
            if (GameFlow.Popup == popup && Engine.World.All<Button>().LastOrDefault(IsInReach) is { } button) Stage.Tap(button.Owner);
        }
        return cards;

        static bool IsInReach(Button button) =>
            button.Owner.IsLive && Pointer.ObjectAt(button.Owner.WorldCenter)?.IsPartOf(button.Owner) == true;
    }

    [Theory]
    [InlineData(20, 1)]
    [InlineData(50, 2)]
    [InlineData(80, 3)]
    [InlineData(119, 8)]
    [InlineData(50, 20)]
    [InlineData(80, 20)]
    public void Two_cards_at_most_lie_before_his_next_level(int level, int daysAway)
    {
        BePlayerAt(level);
        Start();
        var first = Cards();
        now = now.AddDays(daysAway);
        Start();
        var cards = Cards();
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"level {level}: {string.Join(", ", first)}; after {daysAway} days: {string.Join(", ", cards)}");
        Assert.InRange(cards.Count, 0, 2);
    }

    /// <summary>He comes twice a day, and the star league has two rankings meanwhile. He hasn't chosen a name yet.</summary>
    [Fact]
    public void The_race_invites_him_once_a_season()
    {
        BePlayerAt(80);
        now = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Local);
        List<string> week = [];
        for (int visit = 0; visit < 7; visit++, now = now.AddHours(12))
        {
            Start();
            var cards = Cards();
            Assert.InRange(cards.Count, 0, 2);
            week.AddRange(cards);
        }
        Assert.Contains(nameof(StarLeagueAlarmPopup), week);
        Assert.Single(week, nameof(TolvarRaceEnterPopup));
    }

    /// <summary>Its result leads to the next race's start: with the day's reward before them, that would be three.</summary>
    [Fact]
    public void His_race_is_over()
    {
        BePlayerAt(50);
        Start();
        Cards();
        Assert.Equal(JoinResultType.Success, Stage.Until(TolvarRaceHelper.JoinAsync()));
        now = now.AddDays(1.5);
        Start();
        Assert.DoesNotContain(nameof(TolvarRaceProgressPopup), Cards());
        Start();
        Assert.Equal([nameof(TolvarRaceProgressPopup), nameof(TolvarRaceEnterPopup)], Cards());
    }

    static void BePlayerAt(int level)
    {
        Platform.IsTOSAgreed = true;
        Root.Reload();
        foreach (var cleared in Root.Data.pack.levelRecords.Take(level - 1))
        {
            cleared.record.isClear = true;
            cleared.SaveContext();
        }
        Root.Data.gameData.record.currentLevelIndex = level - 1;
        Root.Data.gameData.SaveContext();
        Director.IsFirstRun = false;
    }
}
