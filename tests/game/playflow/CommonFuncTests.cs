/*
 * Checks helpers that name levels, find the levels of a mode, end day numbers and read stored
 * times. BeginAnew runs before each test and LevelInProgress.End after it, because the mode in
 * progress and the preferences are shared state.
 */
namespace Zephra.Game.Tests;

public sealed class CommonFuncTests : IDisposable
{
    /// <summary>
    /// The index counts from 0, so it is shown as 41.
    /// </summary>
    static readonly LevelData level = new() { index = 40, author = "Ida" };

    public CommonFuncTests() => BeginAnew();

    /// <summary>
    /// xUnit calls this after each test, so a mode begun in one can't reach the next.
    /// </summary>
    public void Dispose() => LevelInProgress.End();

    /// <summary>
    /// In the golden cup, the round takes the place of the level number, which moves behind the
    /// author: 1@Ida_41.
    /// </summary>
    [Theory]
    [InlineData(GAME_MODE.NORMAL, "000_NORMAL/000_NORMAL/41@Ida", "LEVEL - 41")]
    [InlineData(GAME_MODE.FIREWORKS, "005_SEASON/003_FIREWORKS/41@Ida", "EVENT LEVEL - 41")]
    [InlineData(GAME_MODE.GOLDENCUP, "003_LEAGUE/-001_GOLDENCUP/1@Ida_41", "ROUND - 1")]
    [InlineData(GAME_MODE.CLASSIC, "ClassicMode/41@Ida", "CLASSIC MODE")]
    public void A_level_is_called_after_its_mode(GAME_MODE mode, string stage, string caption)
    {
        Assert.Equal(stage, CommonFunc.GetStageNameByLevel(level, mode));
        Assert.Equal(caption, $"{CommonFunc.GetLevelInfoText(level, mode)}");
    }

    [Fact]
    public void Every_mode_has_its_levels()
    {
        foreach (var mode in Enum.GetValues<GAME_MODE>())
        {
            LevelInProgress.Begin(mode);
            Assert.Equal($"{mode}", GameMode.Current.Name);
            // Classic mode is the only one without a pack, yet it still has a name for its stage.
            Assert.Equal(mode == GAME_MODE.CLASSIC, CommonFunc.GetCurrGameModePack() == null);
            Assert.NotEmpty(CommonFunc.GetStageNameByLevelIndex(-1));
        }
    }

    /// <summary>
    /// The whole number decides, not its last digit, so 22 ends in th.
    /// </summary>
    [Theory]
    [InlineData(1, "st")]
    [InlineData(3, "rd")]
    [InlineData(22, "th")]
    public void Only_the_first_three_days_have_endings_of_their_own(int day, string ending) =>
        Assert.Equal(ending, CommonFunc.GetDaySuffix(day));

    [Fact]
    public void A_time_that_cannot_be_read_becomes_the_first_one()
    {
        var first = new DateTime(2026, 5, 4, 12, 0, 1);
        Assert.Equal(first, CommonFunc.GetTime("time", first));
        // With nothing stored, the given time is returned but not saved.
        Assert.False(Preferences.Has("time"));
        Preferences.SetText("time", "soon");
        Assert.Equal(first, CommonFunc.GetTime("time", first));
        // The unreadable text was replaced by the first time in the call before, so the default
        // given here is not used.
        Assert.Equal(first, CommonFunc.GetTime("time", default));
    }
}
