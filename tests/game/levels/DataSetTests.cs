/*
 * Checks how players are spread over sets of level data, how a set's levels replace the usual
 * ones, and how a developer switches between sets. The handler, the postfix and the preferences
 * are shared with other tests, so Dispose puts them back.
 */
namespace Zephra.Game.Tests;

public sealed class DataSetTests : IDisposable
{
    readonly DataSetHandler usual = DataSetManager.DataSetHandler;

    public void Dispose()
    {
        // The postfix decides what Reload reads, so it's set first.
        Root.SetPostfix(DataSetHandler.MasterName);
        Root.Reload();
        DataSetManager.DataSetHandler = usual;
        Preferences.DeleteAll();
    }

    /// <summary>
    /// The portions add up in the order of the list: MASTER has the numbers 0 to 69, and B those
    /// from 70. NONE has no portion, so even 0 goes to MASTER.
    /// </summary>
    [Theory]
    [InlineData(69, "MASTER")]
    [InlineData(70, "B")]
    [InlineData(0, "MASTER")]
    public void Each_set_gets_its_portion(int number, string set) =>
        Assert.Equal(set, new DataSetHandler([new("NONE", 0), new("MASTER", 70), new("B", 30)], false).Draw(number).postfix);

    [Fact]
    public void Without_portions_everyone_gets_the_master_set() =>
        Assert.Equal("MASTER", new DataSetHandler([new("B", 0), new("MASTER", 0)], false).Draw(5).postfix);

    [Theory]
    [InlineData(true, "MASTER")]
    [InlineData(false, "B")]
    public void Old_players_may_keep_the_master_set(bool isNewUserOnly, string set)
    {
        // An old install version makes this an old player, who gets B only if the sets aren't for
        // new players alone.
        Profile.installVersion.Value = "0.0.1";
        DataSetManager.DataSetHandler = new([new("MASTER", 0), new("B", 100)], isNewUserOnly);
        Assert.Equal(set, DataSetManager.GetPostfix());
    }

    [Fact]
    public void Another_set_has_its_own_levels_and_the_usual_ones()
    {
        int[] usual = [Life(17), Life(18)];
        Root.SetPostfix("B");
        Root.Reload();
        Assert.Equal(usual[0], Life(17));
        // B has its own level 18, with less life in total, but no level 17, so that one is the
        // usual.
        Assert.InRange(Life(18), 1, usual[1] - 1);

        static int Life(int number) => Root.Data.pack[number - 1].tiles.Sum(tile => tile.life);
    }

    [Fact]
    public void A_developer_steps_through_the_sets()
    {
        DataSetManager.DataSetHandler = new([new("MASTER", 100), new("B", 0)], true);
        DataSetManager.ChangeToNextDataSet();
        Assert.Equal(("B", "B"), (DataSetManager.ManualPostfix, DataSetManager.GetPostfix()));
        DataSetManager.ChangeToNextDataSet();
        Assert.Equal("MASTER", DataSetManager.GetPostfix());
        // C isn't one of the handler's sets, so it isn't kept.
        DataSetManager.ManualPostfix = "C";
        Assert.Equal("", DataSetManager.ManualPostfix);
    }
}
