/*
 * Feeds the two pool recorders events by hand and reads back the profiles and the summary they
 * write. The clock is set first because the deep profile's file name carries the date.
 */
namespace Zephra.Game.Tests;

public sealed class PoolRecorderTests
{
    [Fact]
    public void The_profile_names_the_most_that_were_there_at_a_time()
    {
        Clock.SetManual(new(2026, 5, 4));
        var recorder = new PoolRecorder();
        for (int i = 0; i < 3; i++) recorder.OnInstantiate("Ball", InstantiateReason.WarmUp);
        recorder.OnGetItem("Ball");
        recorder.OnGetItem("Ball");
        recorder.OnClearPool();
        recorder.WriteProfile();
        // A second profile must get a file of its own.
        recorder.WriteProfile();
        string[] profiles = Directory.GetFiles(Folders.Data, "pool_deep_profile_20260504*");
        Assert.Equal(2, profiles.Length);
        // The numbers are items in use and items free: three warmed up give 0,3 and two taken give
        // 2,1. The summary keeps the highest sum, 3.
        Assert.Equal(["Ball,0,3", "Ball,1,2", "Ball,2,1", "Ball,0,0"], File.ReadLines(profiles[0]).Skip(3).Select(row => row[9..]));
        Assert.Equal([new("Ball", 3)], PoolRecordManager.ReadLatestSummary());
    }

    [Fact]
    public void The_simple_recorder_knows_only_how_many_were_in_use()
    {
        Clock.SetManual(new(2026, 5, 5));
        var recorder = new PoolSimpleRecorder();
        for (int i = 0; i < 2; i++) recorder.OnGetItem("Ball");
        for (int i = 0; i < 2; i++) recorder.OnAbandon("Ball");
        // Returned without having been taken, so it stands at -1 with a peak of 0 and stays out of
        // the summary.
        recorder.OnAbandon("Coin");
        recorder.WriteProfile();
        Assert.Equal(["Ball,0,2", "Coin,-1,0"], File.ReadLines(Directory.GetFiles(Folders.Data, "pool_simple_profile_*")[0]).Skip(1));
        Assert.Equal([new("Ball", 2)], PoolRecordManager.ReadLatestSummary());
    }
}
