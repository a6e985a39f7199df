/*
 * Checks the developers' console log: which entries survive when a limit is reached, who records,
 * and how the log's view pages and searches. Tests fill the static ConsoleLogger through Write or
 * Log and read it back through Kept or, with the pad open, PageInfo. Entries and limits are
 * shared, so the constructor clears the log, and Dispose stops it and sets its limits again.
 */
namespace Zephra.Game.Tests;

public sealed class ConsoleLogTests : IDisposable
{
    readonly Stage stage = BeginAnew();

    public ConsoleLogTests()
    {
        Startup.Register();
        ConsoleLogger.ClearAll();
    }

    public void Dispose()
    {
        ConsoleLogger.Stop();
        ConsoleLogger.SetMaxCount(2000);
        ConsoleLogger.SetMaxErrorCount(500);
        Profile.SetUserLv(Profile.UsualUserLv);
    }

    /// <summary>
    /// The index becomes part of the title, so "ebcd" is written as e0, b1, c2 and d3.
    /// </summary>
    static void Write(string letters)
    {
        for (int i = 0; i < letters.Length; i++)
            ConsoleLogger.Add(new(letters[i] == 'e' ? CustomLogType.Error : CustomLogType.Log, $"{letters[i]}{i}", ""));
    }

    static string Kept => string.Join(' ', ConsoleLogger.GetAllLogInfos().Select(info => info.Title));

    static string PageInfo => World.Find<ConsoleLogCheatView>()!.Owner.Children.Single(child => child.Name == "page").Get<Label>()!.Text;

    /// <summary>Each letter is a log entry, from the oldest to the newest. An "e" is an error.</summary>
    [Theory]
    [InlineData(3, 2, "abcd", "d3 c2 b1")]
    [InlineData(3, 2, "ebcd", "d3 c2 e0")]
    [InlineData(3, 1, "eecd", "d3 c2 e0")]
    [InlineData(3, 9, "eeee", "e2 e1 e0")]
    [InlineData(0, 9, "ab", "")]
    [InlineData(-1, 9, "ab", "b1 a0")]
    public void Errors_are_kept_longer(int most, int spared, string lines, string kept)
    {
        // In "ebcd" the limit of 3 drops b1 and spares the older e0. In "eecd" only one error is
        // spared, so e1 goes. A limit of 0 keeps nothing, and with -1 both entries stay.
        ConsoleLogger.SetMaxErrorCount(spared);
        ConsoleLogger.SetMaxCount(most);
        Write(lines);
        Assert.Equal(kept, Kept);
    }

    [Fact]
    public void Only_developers_record_and_all_threads_may_write()
    {
        ConsoleLogger.Activate();
        Log.Warning("nobody records");
        Assert.Equal(0, ConsoleLogger.CurrentLogCount);
        Profile.SetUserLv(Profile.DeveloperBit);
        ConsoleLogger.ClearAll();
        Parallel.For(0, 4, _ =>
        {
            for (int i = 0; i < 1000; i++) ConsoleLogger.Add(new(CustomLogType.Log, "line", ""));
        });
        // Four threads write 4000 entries at once, yet the count must end exactly at the limit.
        Assert.Equal(2000, ConsoleLogger.CurrentLogCount);
        Log.Error("noted", new InvalidOperationException("as asked"));
        var noted = ConsoleLogger.GetAllLogInfos()[0];
        Assert.Equal((CustomLogType.Exception, "noted: as asked"), (noted.Type, noted.Title));
    }

    [Fact]
    public void It_is_read_in_pages_and_searched()
    {
        Write(new string('a', 248) + "ee");
        Profile.SetUserLv(Profile.DeveloperBit);
        // Stops recording, so that nothing logged while the pad opens can change the counts.
        ConsoleLogger.Stop();
        CheatPadManager.OpenCheatPad(ConsoleLogCheatView.Title);
        stage.Frames();
        Assert.Equal("1~100 (1/3)", PageInfo);
        // 250 entries make three pages, so the third tap is one too many and must stay on the last
        // page.
        for (int i = 0; i < 3; i++) stage.Tap("ic_next");
        Assert.Equal("201~250 (3/3)", PageInfo);
        stage.Tap("Errors");
        Assert.Equal("1~2 (1/1)", PageInfo);
        stage.Tap("All");
        World.Find("search")!.Get<InputField>()!.Value = "A24";
        stage.Tap("ic_replay");
        Assert.Equal("1~9 (1/1)", PageInfo); // finds a24 and a240 to a247
        World.Find("search")!.Get<InputField>()!.Value = "nowhere";
        stage.Tap("ic_replay");
        Assert.Equal("검색결과 없음", PageInfo);
        stage.Tap("ic_close");
        Assert.Equal("1~100 (1/3)", PageInfo);
    }

    [Fact]
    public void A_long_log_can_be_read_in_one_list()
    {
        Write(new string('a', 250));
        Profile.SetUserLv(Profile.DeveloperBit);
        ConsoleLogger.Stop();
        CheatPadManager.OpenCheatPad(ConsoleLogCheatView.Title);
        stage.Frames();
        World.Find("mode")!.Get<DropDown>()!.Value = 1;
        List<string> seen = [];
        // One list jumps by 100 rows and shows 19. From 201 the jump is cut at the end, giving
        // 232~250, and the way back leads to 132.
        foreach (string button in (string[])["ic_back", "ic_next", "ic_next", "ic_next", "ic_back"])
        {
            stage.Tap(button);
            stage.Seconds(0.5);
            seen.Add(PageInfo.Split(' ')[0]);
        }
        Assert.Equal(["1~19", "101~119", "201~219", "232~250", "132~150"], seen);
    }
}
