/*
 * Tests how the piggy bank fills, when it's offered and what breaking it gives. Its room is 650
 * rubies, or 700 when it's golden, which depends on the first premium step of the current season
 * being claimed. Each test starts with 20 levels cleared and 50 rubies in the wallet, so rubies
 * moved from the bank show up as the difference.
 */
namespace Zephra.Game.Tests;

public sealed class PiggyBankTests
{
    readonly Stage stage = BeginAnew();

    public PiggyBankTests()
    {
        Startup.Register();
        SetLevel(20);
        Wallet.LoadFromJson("""["coin", 50]""");
    }

    /// <summary>
    /// The rubies in the bank before, the stars that the player wins, where they're won, whether the bank is golden, and the rubies in it
    /// afterwards.
    /// </summary>
    [Theory]
    [InlineData(100, 3, PiggyBankCollectPlace.Hard, false, 145)]
    [InlineData(640, 3, PiggyBankCollectPlace.Normal, false, 650)]
    [InlineData(640, 3, PiggyBankCollectPlace.Normal, true, 670)]
    [InlineData(690, 1, PiggyBankCollectPlace.GoldenCup, false, 650)]
    [InlineData(690, 1, PiggyBankCollectPlace.ExtremeLevel, true, 700)]
    public void Stars_fill_it_before_the_player_sees_them_drop(int before, int stars, PiggyBankCollectPlace place, bool isGolden, int after)
    {
        SetTime(Clock.UtcNow);
        PremiumPassManager.CurrentSeasonInfo!.StepInfos[0].Premium.IsClaimed = isGolden;
        PiggyBankManager.SetCoin(before);
        // A star brings 10 rubies on a normal level and 15 on a hard one: 100 + 3 * 15 = 145. The
        // sum is cut to the bank's room, so 640 + 30 gives 650, or 670 in a golden bank. A bank
        // that holds 690 without being golden falls to 650.
        PiggyBankManager.CollectStars(stars, place);
        Assert.Equal(after, PiggyBankManager.GetCoin());
        stage.Until(PiggyBankResultPopup.Open());
        // The popup only shows the gain; it mustn't add it a second time.
        Assert.Equal(after, PiggyBankManager.GetCoin());
    }

    [Fact]
    public void The_surplus_of_a_golden_one_can_be_given_up()
    {
        SetTime(Clock.UtcNow);
        PiggyBankManager.SetCoin(690);
        // The surplus is given up while the bank isn't golden. It's made golden only afterwards,
        // so 650 means that the 40 rubies are gone and not just hidden by the smaller room.
        PiggyBankManager.RefreshMaxCoin();
        PremiumPassManager.CurrentSeasonInfo!.StepInfos[0].Premium.IsClaimed = true;
        Assert.Equal(650, PiggyBankManager.GetCoin());
    }

    /// <summary>The program ends before the level's result has shown the piggy bank.</summary>
    [Fact]
    public void Stars_of_a_clear_survive_the_end_of_the_program()
    {
        var flow = new GameFlow(20);
        flow.Enter(20);
        World.Find<PlayPage>()!.OnGameResult(true, starCount: 2);
        // A single frame passes between the result and the restart, so the stars have to be saved
        // at once: 2 * 10 = 20.
        flow.Stage.Frames();
        flow.Restart();
        Assert.Equal(20, PiggyBankManager.GetCoin());
    }

    [Fact]
    public void It_opens_after_level_eleven_and_introduces_itself_once()
    {
        SetLevel(10);
        Assert.Equal((false, false), (PiggyBankManager.CanShow, PiggyBankManager.IsFirstArrivalLevel));
        SetLevel(11);
        Assert.True(PiggyBankManager.CanShow);
        Assert.True(PiggyBankManager.IsFirstArrivalLevel);
        // The introduction is over only when this is called, not when the level is reached.
        PiggyBankManager.SetIntroduced();
        Assert.False(PiggyBankManager.IsFirstArrivalLevel);
    }

    [Fact]
    public void The_lobby_offers_it_when_it_can_be_bought_and_when_it_is_full()
    {
        // The visits depend on each other. At 250 the bank can be bought for the first time; 400
        // brings nothing new, and 650 is full. A full bank is shown again only on the next day.
        Assert.Equal("", Visit(249));
        Assert.Equal("shown", Visit(250));
        Assert.Equal("", Visit(400));
        Assert.Equal("shown", Visit(650));
        Assert.Equal("", Visit(650));
        SetTime(ServerTimeManager.UtcNow.AddDays(1));
        Assert.Equal("shown", Visit(650));
        Assert.Equal("", Visit(650));

        static string Visit(int coins)
        {
            PiggyBankManager.SetCoin(coins);
            // The check is made for a player who has just left a level, so this comes first.
            // SetShown then records the visit for the later ones.
            PiggyBankManager.SetLeavePlayPage();
            if (!PiggyBankManager.IsLeavePlayPageCheck()) return "";
            PiggyBankManager.SetShown();
            return "shown";
        }
    }

    [Fact]
    public void Breaking_it_moves_all_rubies_to_the_player()
    {
        PiggyBankManager.SetCoin(420);
        var popup = PiggyBankPopup.Open();
        stage.Seconds(1);
        stage.Tap("btnBuy");
        // The rubies have moved as soon as the button is tapped (50 + 420), before the popup
        // closes.
        Assert.Equal((470, 0, 1), (Wallet.GetItemCount("coin"), PiggyBankManager.GetCoin(), PurchaseManager.GetBuyCount()));
        Assert.True(stage.Until(popup));
    }

    /// <summary>The season ends while the computer sleeps. The bank then has no room for the last rubies.</summary>
    [Fact]
    public void A_golden_one_is_not_sold_for_fewer_rubies_than_it_shows()
    {
        SetLevel(60);
        var season = SeasonInfoManager.GetSeasonInfo(120)!;
        SetTime(season.EndTime.AddMinutes(-1));
        season.StepInfos[0].Premium.IsClaimed = true;
        PiggyBankManager.SetCoin(700);
        PiggyBankPopup.Open().Forget();
        stage.Seconds(2);
        // The popup was opened with 700 rubies, but after the season there's room for 650 only.
        // The first tap therefore buys nothing, and the second one sells 650: 50 + 650 = 700.
        SetTime(season.EndTime.AddHours(1));
        stage.Tap("btnBuy");
        Assert.Equal((50, 0), (Wallet.GetItemCount("coin"), PurchaseManager.GetBuyCount()));
        stage.Tap("btnBuy");
        Assert.Equal((700, 1), (Wallet.GetItemCount("coin"), PurchaseManager.GetBuyCount()));
    }

    [Fact]
    public void It_cannot_be_broken_too_early()
    {
        // One ruby less than the 250 at which the lobby first offers the bank. The tap changes
        // neither the wallet nor the bank.
        PiggyBankManager.SetCoin(249);
        PiggyBankPopup.Open().Forget();
        stage.Seconds(1);
        stage.Tap("btnBuy");
        Assert.Equal((50, 249), (Wallet.GetItemCount("coin"), PiggyBankManager.GetCoin()));
    }
}
