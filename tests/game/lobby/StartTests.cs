/*
 * Checks the way from the program's start to the first page: which scenes appear and when, what a
 * new or returning player finds, and that trouble with network, files or clock neither stops the
 * game nor costs progress. Most cases use GameFlow and its Restart, which can run an action that
 * prepares the next start. Two cases drive Startup themselves to see the scenes between.
 */
namespace Zephra.Game.Tests;

public sealed class StartTests
{
    [Fact]
    public void A_new_player_begins_with_the_first_level_and_comes_back_to_the_lobby()
    {
        var flow = new GameFlow();
        Assert.Equal((nameof(PlayPage), 0), (GameFlow.Page, GameFlow.Game.currentLevelIndex));
        flow.Restart();
        Assert.Equal((nameof(MainPage), "LEVEL-1"), (GameFlow.Page, GameFlow.NextLevel));
    }

    [Fact]
    public void Every_picture_of_the_start_is_seen()
    {
        var stage = BeginAnew();
        Platform.IsTOSAgreed = true;
        Startup.Start();
        // The checks come at 0.9, 1.1, 1.5 and 1.8 seconds. So the splash has to last about one
        // second, and the loading picture at least 0.4 seconds more. A change of these times in
        // the game must be followed here.
        stage.Seconds(0.9);
        Assert.Equal("splash", Scenes.Current);
        stage.Seconds(0.2);
        Assert.Equal("Loading", Scenes.Current);
        stage.Seconds(0.4);
        Assert.Equal("Loading", Scenes.Current);
        stage.Seconds(0.3);
        Assert.Equal("play", Scenes.Current);
    }

    [Fact]
    public void A_slow_computer_shows_the_first_picture_before_the_game_is_known()
    {
        var stage = BeginAnew();
        Platform.IsTOSAgreed = true;
        // These two seconds pass before Begin. They must not use up the splash, which still has to
        // be seen.
        stage.Seconds(2);
        Startup.Begin();
        stage.Frames(2);
        Assert.Equal("splash", Scenes.Current);
        Startup.GoOn();
        stage.Frames(2);
        Assert.Equal("Loading", Scenes.Current);
    }

    /// <summary>
    /// Each action runs during the restart. The silent server's task never ends, so the start can't
    /// wait for it without a limit; the failing one throws before there's any task.
    /// </summary>
    static readonly Dictionary<string, Action> misfortunes = new()
    {
        ["none"] = () => { },
        ["no network"] = () => Server.Home = Task.FromResult<Uri?>(new("http://127.0.0.1:1")),
        ["silent server"] = () => LoadingHandler.Services.Add(() => new TaskCompletionSource().Task),
        ["failing server"] = () => LoadingHandler.Services.Add(() => throw new InvalidOperationException("this server fails as it should")),
        ["damaged file"] = () => File.WriteAllText(Path.Combine(Folders.Data, "preferences"), "damaged"),
        ["last year"] = () => Clock.MoveWall(TimeSpan.FromDays(-365)),
    };

    /// <summary>
    /// The runner gets only the names, and the test looks up the action by its name.
    /// </summary>
    public static TheoryData<string> Misfortunes => [.. misfortunes.Keys];

    /// <summary>The game starts, can be played, and keeps the player's progress.</summary>
    [Theory]
    [MemberData(nameof(Misfortunes))]
    public void Nothing_outside_stops_the_game(string misfortune)
    {
        // A copy, because some misfortunes add to the static list. The finally block puts the old
        // services back even if the test fails.
        var services = LoadingHandler.Services.ToArray();
        var flow = new GameFlow(cleared: 3);
        // Brings the three cleared levels to the disk before the misfortune. Even when the
        // preferences file is then overwritten, the start has to come up with LEVEL-4.
        Preferences.Flush();
        try
        {
            flow.Restart(misfortunes[misfortune]);
            Assert.Equal((nameof(MainPage), "LEVEL-4"), (GameFlow.Page, GameFlow.NextLevel));
            flow.Tap("btnPlay");
            // Levels are counted from 0 here, so 3 is LEVEL-4. Once it's cleared, the last restart
            // must offer LEVEL-5.
            flow.Begin(3);
            flow.End(isClear: true);
            flow.Await(nameof(ResultPopup));
            flow.Restart();
            Assert.Equal("LEVEL-5", GameFlow.NextLevel);
        }
        finally
        {
            Server.Home = Task.FromResult<Uri?>(null);
            LoadingHandler.Services.Clear();
            LoadingHandler.Services.AddRange(services);
        }
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("""{"isClear":false,"starCount":0}""", true)]
    [InlineData("""{"isClear":true,"starCount":1}""", false)]
    public void Records_of_early_versions_are_taken_over_once(string current, bool isTaken)
    {
        var flow = new GameFlow();
        var level = Root.Data.pack.levelRecords[7];
        Preferences.SetText(level.key, current);
        Preferences.SetText("pack.levels.7", """{"isClear":true,"starCount":3}""");
        // The takeover is already marked as done, so this start must leave the old record alone.
        flow.Restart();
        Assert.NotEqual(3, Root.Data.pack.levelRecords[7].record.starCount);
        LoadingHandler.areLevelsMigrated.Value = false;
        flow.Restart();
        // Once the mark is removed, the old record replaces one that isn't cleared, even if that
        // one exists. A cleared record stays with its 1 star, although the old one has 3.
        Assert.Equal(isTaken ? 3 : 1, Root.Data.pack.levelRecords[7].record.starCount);
    }
}
