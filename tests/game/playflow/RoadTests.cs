namespace Zephra.Game.Tests;

public sealed class RoadTests
{
    const int RewardLevel = 9;

    static SaveData.Record Player => Root.Data.gameData.record;
    static LevelRecordData.Record Record(int level) => Root.Data.pack.levelRecords[level].record;

    [Theory]
    [InlineData(3)]
    [InlineData(20)]
    [InlineData(45)]
    [InlineData(64)]
    public void A_loss_may_be_tried_again_or_left(int level)
    {
        var flow = new GameFlow(cleared: level);
        flow.Enter(level);
        flow.End(isClear: false);
        flow.Await(nameof(RevivalPopup));
        flow.Tap("btnClose");
        flow.Await(nameof(ResultPopup));
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
        flow.Tap("btnClose");
        flow.Stage.Until(() => GameFlow.Page == nameof(MainPage));
        Assert.False(Record(level).isClear);
        Assert.Equal(level, Player.currentLevelIndex);
    }

    /// <summary>Players often press before the page has faded in.</summary>
    [Fact]
    public void A_press_before_the_level_is_seen_aims_in_it()
    {
        var flow = new GameFlow(cleared: 4);
        PageManager.Change(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[4], GAME_MODE.NORMAL));
        flow.Stage.Drag(new(0, 0), new(1, 1), release: false);
        Assert.True(PageManager.IsChanging);
        flow.Stage.Until(() => !PageManager.IsChanging && GameFlow.Game.MayShoot);
        flow.Stage.Frames(2);
        Assert.True(GameFlow.Game.IsAiming);
    }

    /// <summary>
    /// Whenever the game is killed between the last hit and the next level, the next start finds the clear with its rubies, or neither of
    /// them.
    /// </summary>
    [Fact]
    public void No_moment_has_a_clear_without_its_rubies()
    {
        var flow = new GameFlow(RewardLevel);
        int before = Wallet.GetItemCount("coin"), reward = Root.Data.pack.levelRecords[RewardLevel].reward;
        flow.Enter(RewardLevel);
        flow.End(isClear: true);
        HashSet<(int Level, int Coins)> seen = [];
        flow.Stage.Until(() =>
        {
            Preferences.Flush();
            var stored = new PreferenceStore(Folders.Data);
            int level = Json.Saved.Read<SaveData.Record>(stored.GetText(Root.Data.gameData.key))!.currentLevelIndex;
            string wallet = stored.GetText("wallet_inventory");
            seen.Add((level, wallet == "" ? before : int.Parse(wallet.Split(", ")[1])));
            if (GameFlow.Popup == nameof(ClearRewardPopup) && !ScreenMultiLock.IsLock) flow.Tap("btnPlay");
            return GameFlow.Popup == nameof(ReadyPopup);
        });
        Assert.Equal([(RewardLevel, before), (RewardLevel + 1, before + reward)], seen.Order());
    }

    /// <summary>
    /// A clear, its medal and its badges are saved together. If the game were killed between two saves, the player would lose the streak,
    /// and the badges would never come again.
    /// </summary>
    [Fact]
    public void No_moment_has_a_clear_without_its_medal_and_its_badges()
    {
        var flow = new GameFlow(cleared: 66);
        SetTime(Clock.UtcNow);
        MedalRushManager.CheatStart();
        flow.Enter(66);
        IReadOnlyDictionary<string, object>? disk = null;
        var reader = new Thread(() => disk = Preferences.Copy());
        LevelClear.Steps.Insert(0, _ =>
        {
            reader.Start();
            reader.Join(20);
        });
        try
        {
            flow.End(isClear: true);
            flow.Stage.Until(() => disk != null);
        }
        finally
        {
            LevelClear.Steps.RemoveAt(0);
        }

        flow.Restart(() => Preferences.Restore(disk!));
        SetTime(Clock.UtcNow);
        Assert.Equal((67, 1, 3), (Player.currentLevelIndex, MedalRushManager.MedalRushCount,
            PremiumPassManager.CurrentSeasonInfo!.GetCount(SeasonCountType.CURRENT))); // a hard level has three
    }

    [Fact]
    public void Rubies_that_have_yet_to_fly_are_not_counted_after_another_popup()
    {
        var flow = new GameFlow(cleared: 19);
        flow.Enter(19);
        flow.End(isClear: true);
        flow.Await(nameof(RatePopup));
        PopupManager.Close();
        flow.Await(nameof(ClearRewardPopup));
        var counter = World.All<CoinBar>().Single(bar => bar.Owner.GetUpwards<ClearRewardPopup>() != null);
        int coins = Wallet.GetItemCount("coin") - Root.Data.pack.levelRecords[19].reward;
        Assert.Equal($"{coins}", counter.Owner.Children.Last().Get<Label>()!.Text);
    }

    /// <summary>A listener of the wallet fails, and so does a step of the level's clear.</summary>
    [Fact]
    public void A_failing_listener_changes_nothing_for_the_player()
    {
        List<int> cleared = [];
        Action<GameResult> fail = _ => throw new InvalidOperationException("this step fails as it should");
        Action<GameResult> note = result => cleared.Add(result.LevelNumber);
        var flow = new GameFlow(RewardLevel);
        int before = Wallet.GetItemCount("coin");
        flow.Enter(RewardLevel);
        Wallet.itemChangedCallback += Fail;
        LevelClear.Steps.InsertRange(0, [fail, note]);
        try
        {
            flow.End(isClear: true);
            flow.Await(nameof(ClearRewardPopup));
        }
        finally
        {
            Wallet.itemChangedCallback -= Fail;
            LevelClear.Steps.RemoveRange(0, 2);
        }
        Assert.Equal([RewardLevel + 1], cleared);
        Assert.Equal((RewardLevel + 1, true), (Player.currentLevelIndex, Record(RewardLevel).isClear));
        Assert.True(Wallet.GetItemCount("coin") > before);

        void Fail(InventoryItem item, int count) => throw new InvalidOperationException("this listener fails as it should");
    }

    [Theory]
    [InlineData(1, 3, 3, 2)]
    [InlineData(3, 1, 3, 0)]
    public void A_replay_counts_only_what_it_never_brought_before(int first, int second, int stars, int more)
    {
        var flow = new GameFlow(cleared: 5);
        Record(2).starCount = first;
        Root.Data.pack.levelRecords[2].SaveContext();
        int total = Director.totalStarCount;
        MedalRushManager.CheatStart();
        flow.Enter(2);
        World.Find<PlayPage>()!.OnGameResult(true, second);
        flow.Await(nameof(ResultPopup));
        Assert.False(World.Find("IconMedalRush")!.Active); // the player has won, but has no streak
        Assert.Equal((stars, total + more, 5), (Record(2).starCount, Director.totalStarCount, Player.currentLevelIndex));
        Assert.Equal(second < 3, World.Find("btnReplay")!.Active);
    }

    [Fact]
    public void The_last_level_leads_back_to_the_lobby()
    {
        int last = Root.Data.pack.levelRecords.Count - 1;
        var flow = new GameFlow(last);
        RateManager.SetShown(); // else the game would ask for a rating on the way
        flow.Enter(last);
        flow.End(isClear: true);
        flow.Stage.Until(() => GameFlow.Popup is nameof(ResultPopup) or nameof(ClearRewardPopup) && !ScreenMultiLock.IsLock);
        flow.Stage.Seconds(3); // the popup's button comes last
        flow.Tap("btnPlay");
        flow.Stage.Until(() => GameFlow.Page == nameof(MainPage));
    }

    /// <summary>The animations of three stars and of the piggy bank take some seconds. Nothing else may delay the button.</summary>
    [Fact]
    public void The_way_on_comes_as_soon_as_the_result_is_told()
    {
        var flow = new GameFlow(cleared: 11);
        flow.Enter(11);
        flow.End(isClear: true);
        flow.Stage.Until(() => GameFlow.Popup == nameof(ResultPopup));
        double start = Clock.SinceStart;
        flow.Stage.Until(() => World.Find<ResultPopup>()!.Owner.Find("btnPlay")!.IsLive);
        Assert.InRange(Clock.SinceStart - start, 3, 5.5);
    }

    /// <summary>
    /// Above the result, a popup explains how stars bring balls, and the new ball is handed over. Players fetch later balls from the list
    /// themselves.
    /// </summary>
    [Fact]
    public void The_first_ball_is_explained_and_handed_over()
    {
        var flow = new GameFlow(cleared: 5);
        for (int i = 0; i < 5; i++) Root.Data.pack.levelRecords[i].record.starCount = 3;
        flow.Enter(5);
        flow.End(isClear: true);
        flow.Await(nameof(StarQuestTutorialPopup));
        Assert.True(World.Find<ResultPopup>()!.Owner.Find("btnPlay")!.IsLive);
        flow.Tap("btnOk");
        flow.Await(nameof(StarQuestRewardPopup));
        flow.Tap("btnUse");
        flow.Await(nameof(StarQuestPopup));
        flow.Tap("btnClose");
        flow.Await(nameof(ResultPopup));
        flow.Stage.Seconds(1);
        Assert.Equal((nameof(ResultPopup), false), (GameFlow.Popup, StarQuestTutorialPopup.IsDue));
    }

    /// <summary>
    /// The game offers a ball to try once, at the first start of level 19. If another popup is just opening, the offer follows and opens
    /// above that popup.
    /// </summary>
    [Fact]
    public void A_ball_is_offered_until_the_player_has_seen_it()
    {
        var flow = new GameFlow(cleared: 18);
        ErrorPopup.Open(ErrorType.Ad).Forget();
        PageManager.ChangeImmediate(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[18], GAME_MODE.NORMAL));
        Assert.False(BallInfoPopup.hadTrial.Value);
        flow.Await(nameof(BallInfoPopup));
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(ErrorPopup));
        flow.Tap("btnOk");
        flow.Await(null);
        PageManager.ChangeImmediate(nameof(PlayPage));
        flow.Stage.Seconds(1);
        Assert.Null(GameFlow.Popup);
    }

    [Fact]
    public void An_offer_waits_until_the_level_after_an_explanation()
    {
        var flow = new GameFlow(cleared: 13);
        SetTime(Clock.UtcNow.AddDays(11)); // the starter kit's offer is due again
        PageManager.ChangeImmediate(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[13], GAME_MODE.NORMAL));
        flow.Await(nameof(DoubleBallTutorialPopup));
        flow.Stage.Seconds(1);
        Assert.Equal(nameof(DoubleBallTutorialPopup), GameFlow.Popup);
        flow.CloseAll();
        PageManager.ChangeImmediate(nameof(PlayPage), new PlayPage.PlayPageParam(Root.Data.pack[14], GAME_MODE.NORMAL));
        flow.Await(nameof(StarterKitPopup));
    }
}
