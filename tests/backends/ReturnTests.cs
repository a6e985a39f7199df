namespace Zephra.Backends.Tests;

/// <summary>The popups between a player's return and the next level.</summary>
public sealed class ReturnTests : TestServices
{
    DateTime now = new(2026, 5, 1, 12, 0, 0, DateTimeKind.Local);

    static void BePlayerAt(int level)
    {
        Platform.IsTOSAgreed = true;
        Root.Reload();
        Root.Data.pack.ClearFirst(level - 1);
        SetLevel(level - 1);
        Director.IsFirstRun = false;
    }

    void Start()
    {
        StartGame(now);
        Stage.Until(() => GameFlow.Page == nameof(MainPage) && !PageManager.IsChanging, 60);
    }

    /// <summary>Closes all popups until none has come for three seconds, and returns their names.</summary>
    List<string> ClosePopups()
    {
        List<string> closed = [];
        for (double quiet = 0; quiet < 3; quiet += 0.1)
        {
            Stage.Seconds(0.1);
            if (GameFlow.Popup is not { } popup) continue;
            quiet = 0;
            if (!IsQuiet) continue;
            if (closed.LastOrDefault() != popup) closed.Add(popup);
            Gallery.LeaveCard(Stage);
            Stage.Seconds(0.7);
            if (GameFlow.Popup == popup && World.All<Button>().LastOrDefault(IsInReach) is { } button) Stage.Tap(button.Owner);
        }
        return closed;
    }

    /// <summary>
    /// The player comes twice a day, and doesn't join the race. If the invitation came on the way into a level, the lobby doesn't repeat
    /// it.
    /// </summary>
    [Fact]
    public void The_race_invites_the_player_once_a_visit()
    {
        BePlayerAt(80);
        now = new(2026, 5, 4, 12, 0, 0, DateTimeKind.Local);
        for (int visit = 0; visit < 7; visit++, now = now.AddHours(12))
        {
            Start();
            var closed = ClosePopups();
            bool isInvited = TolvarRaceHelper.Data!.IsJoinAble && !closed.Contains(nameof(ReadyPopup));
            Assert.Equal(isInvited ? 1 : 0, closed.Count(popup => popup == nameof(TolvarRaceEnterPopup)));
        }
    }

    /// <summary>The player sees that the race is over, and can join the next one, in the same season or in a later one.</summary>
    [Theory]
    [InlineData(1.5)]
    [InlineData(7)]
    public void The_player_sees_the_end_of_a_race_that_has_brought_nothing(double days)
    {
        BePlayerAt(50);
        Start();
        ClosePopups();
        Assert.Equal(JoinResultType.Success, Stage.Until(TolvarRaceHelper.JoinAsync()));
        now = now.AddDays(days);
        Start();
        Assert.Equal([nameof(TolvarRaceProgressPopup), nameof(TolvarRaceEnterPopup)],
            ClosePopups().Where(popup => popup.StartsWith("TolvarRace")));
        Assert.False(TolvarHelper.IsRacing);
    }

    /// <summary>The services are lost before the log-in, or only after it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_race_comes_to_the_lobby_once_the_services_answer(bool isLoggedIn)
    {
        BePlayerAt(80);
        StartGame(new(2026, 5, 4, 12, 0, 0, DateTimeKind.Local)); // a race begins on this day
        if (isLoggedIn) Stage.Until(() => KaironHelper.IsReady);
        Server.Home = Task.FromResult<Uri?>(new("http://127.0.0.1:1"));
        Stage.Until(() => GameFlow.Page == nameof(MainPage) && !PageManager.IsChanging, 60);
        ClosePopups();
        Assert.Null(TolvarRaceHelper.Data);
        Server.Home = Task.FromResult<Uri?>(Backend.Address);
        Stage.Seconds(60);
        Assert.Contains(World.All<IconTolvarRace>(), icon => icon.Owner.IsLive);
    }
}
