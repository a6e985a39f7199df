namespace Zephra.Game.Tests;

public class PiggyBankTests
{
    readonly Stage stage;

    public PiggyBankTests()
    {
        Preferences.DeleteAll();
        stage = new();
        Startup.Register();
        Root.Data.gameData.record.currentLevelIndex = 20;
        Wallet.LoadFromJson("""["coin", 50]""");
    }

    /// <summary>
    /// The rubies in the bank before, the stars that the player wins, where he wins them, whether the bank is golden, and the rubies in it
    /// afterwards.
    /// </summary>
    [Theory]
    [InlineData(100, 3, PiggyBankCollectPlace.Hard, false, 145)]
    [InlineData(640, 3, PiggyBankCollectPlace.Normal, false, 650)]
    [InlineData(640, 3, PiggyBankCollectPlace.Normal, true, 670)]
    [InlineData(690, 1, PiggyBankCollectPlace.GoldenCup, false, 650)]
    [InlineData(690, 1, PiggyBankCollectPlace.ExtremeLevel, true, 700)]
    public void StarsFillItBeforeThePlayerSeesThemDrop(int before, int stars, PiggyBankCollectPlace place, bool isGolden, int after)
    {
        ServerTime.Instance.Set(Clock.UtcNow);
        PremiumPassManager.CurrentSeasonInfo!.StepInfos[0].Premium.IsClaimed = isGolden;
        PiggyBankManager.SetCoin(before);
        PiggyBankManager.CollectStars(stars, place);
        Assert.Equal(after, PiggyBankManager.GetCoin());
        stage.Until(PiggyBankResultPopup.Open());
        Assert.Equal(after, PiggyBankManager.GetCoin());
    }

    [Fact]
    public void TheSurplusOfAGoldenOneCanBeGivenUp()
    {
        ServerTime.Instance.Set(Clock.UtcNow);
        PiggyBankManager.SetCoin(690);
        PiggyBankManager.RefreshMaxCoin();
        PremiumPassManager.CurrentSeasonInfo!.StepInfos[0].Premium.IsClaimed = true;
        Assert.Equal(650, PiggyBankManager.GetCoin());
    }

    /// <summary>The program ends before the level's result has shown the piggy bank.</summary>
    [Fact]
    public void StarsOfAClearSurviveTheEndOfTheProgram()
    {
        var flow = new GameFlow(20);
        flow.Enter(20);
        World.Find<PlayPage>()!.OnGameResult(true, starCount: 2);
        flow.Stage.Frames();
        flow.Restart();
        Assert.Equal(20, PiggyBankManager.GetCoin());
    }

    [Fact]
    public void ItOpensAfterLevelElevenAndIntroducesItselfOnce()
    {
        Root.Data.gameData.record.currentLevelIndex = 10;
        Assert.Equal((false, false), (PiggyBankManager.CanShow, PiggyBankManager.IsFirstArrivalLevel));
        Root.Data.gameData.record.currentLevelIndex = 11;
        Assert.True(PiggyBankManager.CanShow);
        Assert.True(PiggyBankManager.IsFirstArrivalLevel);
        PiggyBankManager.SetIntroduced();
        Assert.False(PiggyBankManager.IsFirstArrivalLevel);
    }

    [Fact]
    public void TheLobbyOffersItWhenItCanBeBoughtAndWhenItIsFull()
    {
        Assert.Equal("", Visit(249));
        Assert.Equal("shown", Visit(250));
        Assert.Equal("", Visit(400));
        Assert.Equal("shown", Visit(650));
        Assert.Equal("", Visit(650));
        ServerTime.Instance.Set(ServerTimeManager.UtcNow.AddDays(1));
        Assert.Equal("shown", Visit(650));
        Assert.Equal("", Visit(650));

        static string Visit(int coins)
        {
            PiggyBankManager.SetCoin(coins);
            PiggyBankManager.SetLeavePlayPage();
            if (!PiggyBankManager.IsLeavePlayPageCheck()) return "";
            PiggyBankManager.SetShown();
            return "shown";
        }
    }

    [Fact]
    public void BreakingItMovesAllCoinsToThePlayer()
    {
        PiggyBankManager.SetCoin(420);
        var popup = PiggyBankPopup.Open();
        stage.Seconds(1);
        stage.Tap("btnBuy");
        Assert.Equal((470, 0, 1), (Wallet.GetItemCount("coin"), PiggyBankManager.GetCoin(), PurchaseManager.GetBuyCount()));
        Assert.True(stage.Until(popup));
    }

    /// <summary>The season ends while the computer sleeps. The bank then has no room for the last rubies.</summary>
    [Fact]
    public void AGoldenOneIsntSoldForFewerCoinsThanItShows()
    {
        Root.Data.gameData.record.currentLevelIndex = 60;
        var season = SeasonInfoManager.GetSeasonInfo(120)!;
        ServerTime.Instance.Set(season.EndTime.AddMinutes(-1).ToUniversalTime());
        season.StepInfos[0].Premium.IsClaimed = true;
        PiggyBankManager.SetCoin(700);
        PiggyBankPopup.Open().Forget();
        stage.Seconds(2);
        ServerTime.Instance.Set(season.EndTime.AddHours(1).ToUniversalTime());
        stage.Tap("btnBuy");
        Assert.Equal((50, 0), (Wallet.GetItemCount("coin"), PurchaseManager.GetBuyCount()));
        stage.Tap("btnBuy");
        Assert.Equal((700, 1), (Wallet.GetItemCount("coin"), PurchaseManager.GetBuyCount()));
    }

    [Fact]
    public void ItCannotBeBrokenTooEarly()
    {
        PiggyBankManager.SetCoin(249);
        PiggyBankPopup.Open().Forget();
        stage.Seconds(1);
        stage.Tap("btnBuy");
        Assert.Equal((50, 249), (Wallet.GetItemCount("coin"), PiggyBankManager.GetCoin()));
    }
}
