/*
 * Tests the popup that opens before a level, where the player chooses boosters, pays for them or
 * watches a video. Opened() brings a test to the open popup with a known wallet, the test taps
 * boosters by name, and Chosen tells what ReadyBoosterManager would take into the level. Some
 * tests start from a bare GameFlow, because they need a hard level, running medals or the way
 * through the PLAY button. Levels are numbered from one here, but pack is indexed from zero, so
 * level 24 is pack[23].
 */
namespace Zephra.Game.Tests;

public sealed class ReadyTests
{
    static GameFlow Opened(int level = 24, int coins = 250)
    {
        // All the levels before this one are cleared, so the popup opens for the level that the
        // player has reached. The wallet is filled afterwards, and the wait for a possible video
        // comes before the popup, so that add5ball can be tapped at once.
        var flow = new GameFlow(level - 1);
        Wallet.LoadFromJson($"""["coin", {coins}, "flameball", 1]""");
        flow.Stage.Until(AdManager.IsPossibleToShowVideo);
        ReadyPopup.Open(Root.Data.pack[level - 1], GAME_MODE.NORMAL).Forget();
        flow.Await(nameof(ReadyPopup));
        return flow;
    }

    /// <summary>
    /// Sorted by name, so the order of the taps doesn't matter. The text is empty if nothing is
    /// chosen.
    /// </summary>
    static string Chosen => string.Join(", ", ReadyBoosterManager.Used.Select(booster => booster.Name).Order());

    /// <summary>A player who has too few rubies is led to the shop.</summary>
    [Theory]
    [InlineData(250, "flameball bubbleball", "bubbleball, flameball", null)]
    [InlineData(250, "bubbleball trioball", "bubbleball", nameof(StorePopup))]
    [InlineData(250, "trioball trioball bubbleball", "bubbleball", null)]
    [InlineData(0, "flameball", "flameball", null)]
    // The chosen booster counts with its full price, though the player owns it.
    [InlineData(100, "flameball bubbleball", "flameball", nameof(StorePopup))]
    public void Players_take_what_they_have_or_can_pay_for(int coins, string taps, string chosen, string? popup)
    {
        var flow = Opened(coins: coins);
        // Tapping a chosen booster again takes it back. With 250 rubies, trioball and bubbleball
        // together are too expensive, but after two taps on trioball there is enough for
        // bubbleball.
        foreach (string booster in taps.Split(' ')) flow.Tap(booster);
        flow.Await(popup ?? nameof(ReadyPopup));
        Assert.Equal(chosen, Chosen);
    }

    /// <summary>The bundle has boosters in it, so it doesn't come before they open.</summary>
    [Theory]
    [InlineData(18, nameof(ReadyPopup))]
    [InlineData(27, nameof(HardLevelBundlePopup))]
    public void The_bundle_for_hard_levels_comes_once_boosters_are_open(int level, string popup)
    {
        var flow = new GameFlow(level - 1);
        Root.Data.pack[level - 1].type = LevelType.HARD;
        ReadyPopup.Open(Root.Data.pack[level - 1], GAME_MODE.NORMAL).Forget();
        // A fixed time, not a wait for the expected popup: at level 18, ReadyPopup would satisfy
        // such a wait before a wrong bundle had the time to appear.
        flow.Stage.Seconds(2);
        Assert.Equal(popup, GameFlow.Popup);
    }

    [Fact]
    public void The_boosters_of_a_bought_bundle_are_shown()
    {
        var flow = new GameFlow(cleared: 26);
        Root.Data.pack[26].type = LevelType.HARD;
        flow.Tap("btnPlay");
        flow.Await(nameof(HardLevelBundlePopup));
        flow.Tap("btnBuy");
        flow.Await(nameof(ReadyPopup));
        Assert.Contains(World.Find("flameball")!.All<Label>(), label => label.Text == "x2");
    }

    [Fact]
    public void The_rubies_lead_to_the_shop()
    {
        var flow = Opened();
        flow.Stage.Tap(World.Find<ReadyPopup>()!.Owner.Find("icon_ruby")!.WorldCenter);
        flow.Await(nameof(StorePopup));
    }

    /// <summary>The popup's object stays when another player signs in, or when a save comes from another computer.</summary>
    [Fact]
    public void A_later_player_can_choose_as_well()
    {
        var flow = Opened();
        flow.Stage.Press(Key.Escape);
        flow.Await(null);
        PlayerState.Forget();
        Wallet.LoadFromJson("""["flameball", 1]""");
        // Opened() would begin a new GameFlow. Opening the popup directly keeps the flow in which
        // the first player has used it.
        ReadyPopup.Open(Root.Data.pack[23], GAME_MODE.NORMAL).Forget();
        flow.Await(nameof(ReadyPopup));
        flow.Tap("flameball");
        Assert.Equal("flameball", Chosen);
    }

    [Fact]
    public void A_video_brings_balls_for_this_level_only()
    {
        var flow = Opened();
        flow.Tap("add5ball");
        flow.Watch();
        flow.Await(nameof(ReadyPopup));
        flow.Stage.Frames(3);
        // This tap must leave the balls chosen, although a second tap takes other boosters back.
        // Closing the popup without playing then drops them.
        flow.Tap("add5ball");
        Assert.Equal("add5ball", Chosen);
        flow.Stage.Press(Key.Escape);
        flow.Await(null);
        Assert.Equal("", Chosen);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void The_free_balls_are_advised_after_several_losses(int losses, bool isAdvised)
    {
        var flow = Opened();
        // Index 23 is level 24, which Opened() has shown. That popup was opened before the losses,
        // so it is closed and opened again to see them: two losses are too few, three are enough.
        FailRush.Init(23, GAME_MODE.NORMAL);
        for (int i = 0; i < losses; i++) FailRush.IncreaseFailCount();
        flow.Stage.Press(Key.Escape);
        flow.Await(null);
        ReadyPopup.Open(Root.Data.pack[23], GAME_MODE.NORMAL).Forget();
        Assert.Equal(isAdvised, World.Find("add5ball")!.Get<ItemButton>()!.IsAdvised);
        Assert.False(World.Find("flameball")!.Get<ItemButton>()!.IsAdvised);
    }

    [Fact]
    public void The_medals_tell_what_they_are_for()
    {
        var flow = new GameFlow(cleared: 23);
        MedalRushManager.CheatStart();
        ReadyPopup.Open(Root.Data.pack[23], GAME_MODE.NORMAL).Forget();
        flow.Await(nameof(ReadyPopup));
        flow.Tap("IconMedalRush");
        flow.Await(nameof(MedalRushPopup));
    }

    [Fact]
    public void Boosters_are_locked_until_their_level_and_then_explained()
    {
        var flow = Opened(level: 19);
        flow.Tap("flameball");
        Assert.Equal("", Chosen);

        flow = Opened(level: 20);
        // The explanation comes above ReadyPopup, which Opened() has already awaited, and has to
        // be closed before a booster can be tapped.
        flow.Await(nameof(ReadyBoosterTutorialPopup));
        flow.Tap("btnOk");
        flow.Await(nameof(ReadyPopup));
        flow.Tap("flameball");
        Assert.Equal("flameball", Chosen);
    }
}
