namespace Zephra.Game.Tests;

public sealed class ExtremeLevelTests
{
    static SaveData.Record Player => Root.Data.gameData.record;

    [Fact]
    public void What_is_no_number_is_passed_over() => Assert.Equal([30, 60], ExtremeLevelManager.LoadLevelList(" 30, 60,x,\n"));

    [Fact]
    public void Every_extreme_level_has_its_opening()
    {
        var openings = ExtremeLevelManager.ExtremeOpenLevelList;
        Assert.Equal(Root.Data.extreme.levelRecords.Count, openings.Count);
        Assert.Equal(openings.Order().Distinct(), openings);
        Assert.True(openings[^1] < Root.Data.pack.levelRecords.Count);
    }

    /// <summary>
    /// The game is started again before each level. In one case, the player goes on at another computer after each extreme level. The save
    /// is of an early version, which only counts the extreme levels.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_is_played_exactly_once(bool isElsewhere)
    {
        BeginAnew();
        List<int> played = [];
        while (Player.currentLevelIndex < Root.Data.pack.levelRecords.Count)
        {
            Root.Reload();
            if (ExtremeLevelManager.IsExtremeLevel)
            {
                played.Add(ExtremeLevelManager.GetExtremeLevelData()!.index);
                ExtremeLevelManager.CheckPlayed();
                if (isElsewhere) ExtremeLevelManager.CurrentNormalLevel = 0;
                Assert.False(ExtremeLevelManager.IsExtremeLevel);
                Assert.Equal(played[^1], GameMode.Of(GAME_MODE.EXTREMELEVEL).PlayersLevel.index);
            }
            SetLevel(Player.currentLevelIndex + 1);
        }
        Assert.Equal(Enumerable.Range(0, Root.Data.extreme.levelRecords.Count), played);
        Assert.Null(ExtremeLevelManager.GetExtremeLevelData());
    }

    /// <summary>
    /// A save from another computer can take the player past some openings of extreme levels. Each extreme level still comes.
    /// </summary>
    [Fact]
    public void Each_opening_brings_the_next_one_not_yet_played()
    {
        BeginAnew();
        List<int> played = [];
        foreach (int opening in ExtremeLevelManager.ExtremeOpenLevelList.Skip(2))
        {
            SetLevel(opening);
            played.Add(ExtremeLevelManager.GetExtremeLevelData()!.index);
            ExtremeLevelManager.CheckPlayed();
            Assert.False(ExtremeLevelManager.IsExtremeLevel);
        }
        Assert.Equal(Enumerable.Range(0, played.Count), played);
    }

    /// <summary>The player owns the reward from the moment the level is cleared.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void One_comes_between_two_main_levels_and_never_again(bool isClear)
    {
        int opening = ExtremeLevelManager.ExtremeOpenLevelList[0];
        var flow = new GameFlow(opening - 1);
        int[] before = Goods(), reward = [.. ExtremeLevelManager.ExtremeRewardInfos.Select(reward => reward.count)];

        flow.Enter(opening - 1);
        flow.End(isClear: true);
        flow.Await(nameof(ResultPopup));
        flow.Stage.Seconds(1);
        flow.Tap("btnPlay");
        flow.Begin(0);
        Assert.Equal("EXTREMELEVEL", GameMode.Current.Name);
        flow.End(isClear);
        if (isClear)
        {
            flow.Stage.Until(() => GameFlow.Popup == nameof(ExtremeResultPopup));
            Assert.Equal(before.Zip(reward, (had, got) => had + got), Goods());
            flow.Await(nameof(ExtremeRewardPopup));
            flow.Stage.Seconds(3);
            flow.Tap("btnClaim");
        }
        else
        {
            flow.Await(nameof(RevivalPopup));
            flow.Tap("btnClose");
            flow.Stage.Seconds(1);
            if (GameFlow.Popup == nameof(RevivalPopup)) flow.Tap("btnClose");
            flow.Await(nameof(ExtremeResultPopup));
            flow.Stage.Seconds(1);
            flow.Tap("btnPlay");
        }
        flow.Begin(opening);
        Assert.Equal("NORMAL", GameMode.Current.Name);
        flow.Restart();
        Assert.Equal(("NORMAL", 1), (GameMode.Current.Name, ExtremeLevelManager.CurrentExtremeLevelIndex));

        int[] Goods() => [.. ExtremeLevelManager.ExtremeRewardInfos.Select(reward => Wallet.GetItemCount(reward.itemId))];
    }

    /// <summary>
    /// An error message opens above the result, which closes by itself. If the result closed the message instead, the player couldn't read
    /// it, and the result would stay open without a button.
    /// </summary>
    [Fact]
    public void A_message_over_the_result_is_read_and_then_the_player_goes_on()
    {
        int opening = ExtremeLevelManager.ExtremeOpenLevelList[0];
        var flow = new GameFlow(opening);
        flow.Tap("btnPlay");
        flow.Begin(0);
        flow.End(isClear: true);
        flow.Stage.Until(() => GameFlow.Popup == nameof(ExtremeResultPopup));
        ErrorPopup.Open(ErrorType.Ad).Forget();
        flow.Await(nameof(ExtremeRewardPopup));
        flow.Stage.Seconds(3);
        flow.Tap("btnClaim");
        flow.Await(nameof(ErrorPopup));
        flow.Stage.Seconds(1);
        flow.Tap("btnOk");
        flow.Begin(opening);
    }
}
