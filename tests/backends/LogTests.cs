/*
 * Follows events from AnalyticsHelper.LogEvent through the sender's queue, a database file in the
 * data folder, to the rows that the log service has stored. A fault on "log" keeps events in the
 * queue, and ReplaceSender stands for a new start of the program, with an optional action in
 * between. The tests that log events themselves fetch the server time first.
 */
namespace Zephra.Backends.Tests;

public sealed class LogTests : SenderTests<AnalyticsSkeldSender>
{
    /// <summary>
    /// Read anew at each use, so that a waiting test sees the rows that have come in meanwhile.
    /// </summary>
    List<(string Event, Dictionary<string, string> Values)> Logged => Backend.Get<Logs>().Rows;

    /// <summary>The names of the logged events that belong to playing a level.</summary>
    string[] Course =>
        [.. Logged.Select(row => row.Event).Where(name => name is "Clearinfo" or "clearinfo" or "Fail" or "LevelQuality" or "session"
        or "enter_level1" or "cleared_level1" or "Revival" or "Clearinfo_Narrowness")];

    [Fact]
    public void A_level_leaves_its_rows()
    {
        var game = new GameFlow();
        game.Enter(0);
        game.End(isClear: true);
        // In ordinal order, with capitals before small letters, as rows may arrive in any order.
        // Clearinfo and clearinfo are two different events.
        string[] expected = ["Clearinfo", "Clearinfo_Narrowness", "LevelQuality", "cleared_level1", "clearinfo", "enter_level1"];
        game.Stage.Until(() => Course.Length >= expected.Length, 60);
        Assert.Equal(expected, Course.Order(StringComparer.Ordinal));
        var clear = Logged.Single(row => row.Event == "Clearinfo").Values;
        Assert.Equal("1", clear["v1"]);
        Assert.StartsWith("000_NORMAL/000_NORMAL/1@", clear["v3"]);
        Assert.Equal(Profile.VID, clear["vid"]);
    }

    [Fact]
    public void A_play_that_was_left_is_logged_with_the_next()
    {
        var game = new GameFlow(cleared: 2);
        game.Enter(2);
        // The level is left without End, so its row can only be written when the next play begins.
        game.Restart(() => ReplaceSender());
        game.Enter(2);
        game.Stage.Until(() => Course.Contains("Clearinfo") && Course.Contains("session"), 60);
        // A play that was left has -1 here, where a cleared one has 1.
        Assert.Equal("-1", Logged.Single(row => row.Event == "Clearinfo").Values["v1"]);
        Assert.Single(Logged, row => row.Event == "session");
    }

    /// <summary>The service refuses the oldest events. There are more of them than the game sends at the same time.</summary>
    [Fact]
    public void What_the_service_refuses_holds_up_nothing()
    {
        Stage.Until(ServerTime.Instance.Fetch());
        for (int i = 0; i < 12; i++) AnalyticsHelper.LogEvent("too_long", new string('x', 10_000));
        AnalyticsHelper.LogEvent("next");
        Stage.Until(() => Logged.Count == 1, 30);
    }

    [Fact]
    public void Damaged_rows_cost_only_themselves()
    {
        Backend.Faults["log"] = Fault.Failing;
        Stage.Until(ServerTime.Instance.Fetch());
        AnalyticsHelper.LogEvent("damaged");
        // Overwrites the queue with something that is no database. The sender must begin a new
        // one, or "next" would never arrive.
        ReplaceSender(() => Array.ForEach(Directory.GetFiles(Folders.Data, "*.db"), file => File.WriteAllText(file, "?")));
        Backend.Faults.Mend();
        AnalyticsHelper.LogEvent("next");
        Stage.Until(() => Logged.Count > 0, 60);
        Assert.Equal("next", Assert.Single(Logged).Event);
    }

    [Fact]
    public void A_queue_that_cannot_be_read_for_a_while_is_sent_later()
    {
        Backend.Faults["log"] = Fault.Failing;
        Stage.Until(ServerTime.Instance.Fetch());
        AnalyticsHelper.LogEvent("late");
        Stage.Seconds(2);
        using var disk = RowFile.Open(Directory.GetFiles(Folders.Data, "*skeld*.db").Single())!;
        // The first query guards the second, which would throw while the table doesn't exist.
        // ExecuteScalar gives null when there is no row, so this waits until the event is in the
        // file.
        Stage.Until(() => Run("SELECT 1 FROM sqlite_master WHERE name = 'tellic'") != null && Run("SELECT 1 FROM tellic") != null);
        // The file stays intact but the sender can't find its table. It must neither give up nor
        // replace the queue before the name is changed back.
        Run("ALTER TABLE tellic RENAME TO away");
        Stage.Seconds(10);
        Backend.Faults.Mend();
        Run("ALTER TABLE away RENAME TO tellic");
        Stage.Until(() => Logged.Count == 1, 60);

        object? Run(string sql)
        {
            using var command = disk.CreateCommand();
            command.CommandText = sql;
            return command.ExecuteScalar();
        }
    }

    [Fact]
    public void Rows_outlast_the_program_and_a_service_that_fails_and_come_once()
    {
        Backend.Faults["log"] = Fault.Failing;
        Stage.Until(ServerTime.Instance.Fetch());
        // These characters have a meaning in encoded forms and must arrive unchanged; the number
        // must arrive with a point.
        AnalyticsHelper.LogEvent("Any_water", "a&b=c d%", 2.5f);
        Stage.Seconds(3);
        ReplaceSender(() => BeginRun());
        Backend.Faults.Mend();
        Stage.Until(ServerTime.Instance.Fetch());
        AnalyticsHelper.LogEvent("next");
        Stage.Until(() => Logged.Count == 2, 60);
        // Leaves time for a row sent twice to show up before the final count.
        Stage.Seconds(5);
        var row = Logged.Single(row => row.Event != "next");
        Assert.Equal(("Any_water", "a&b=c d%", "2.5"), (row.Event, row.Values["v1"], row.Values["v2"]));
        Assert.Equal(2, Logged.Count);
    }
}
