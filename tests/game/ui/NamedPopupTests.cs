namespace Zephra.Game.Tests;

public class NamedPopupTests : UiWorld
{
    /// <summary>What is handed over, and a text that then can be read.</summary>
    sealed record Row(string Name, Func<object?> Param, string Text);

    static readonly Row[] ui =
    [
        new("CommonTwoButtonPopup", () => new CommonTwoButtonPopup.Param("SURE?", "Leave?", null, "CANCEL", "LEAVE"), "LEAVE"),
        new("ConnectedFailPopup", () => null, "Please check your internet connection"),
        new("ErrorPopup", () => ErrorType.Ad, "The ad is currently unavailable,\ncould you try again in a minute?"),
        new("InputNamePopup", () => "Yui", "3/15"),
        new("ChangeNamePopup", () => null, "CHANGE NAME"),
    ];

    static readonly Row[] account =
    [
        new("DatasyncSignErrorPopup", () => LoginBridge.TYPE.FACEBOOK, "Signing in didn’t work."),
        new("DatasyncSignResultPopup", () => "signout", "You’ve successfully signed out!"),
        new("ReceiveItemsPopup", () => new List<ItemInfo> { new(null, null, "coin", null, 234) }, "234"),
    ];

    static readonly Row[] playflow =
    [
    ];

    static readonly Row[] shop =
    [
        new("StorePopup", () => "coin", "SHOP"),
        new("MegaSalePopup", () => How.EVENT_EXPOSURE, "$ 9.99"),
        new("WeekendSalePopup", () => "event", "$ 7.99"),
        new("StarterKitPopup", () => How.EVENT_EXPOSURE, "$ 1.99"),
        new("VictoriousBundlePopup", () => How.EVENT_EXPOSURE, "$ 4.99"),
        new("HardLevelBundlePopup", () => null, "$ 3.99"),
        new("RescuebundlePopup", () => null, "$ 0.99"),
        new("RemoveAdsPopup", () => null, "$ 1.99"),
        new("SpecialOfferPopup", () => null, "$ 2.99"),
        new("BallSkinBundlePopup", () => How.ICON_TOUCH, "UNLOCK "),
        new("AllBallRewardPopup", () => null, "ALL YOURS!"),
        new("PiggyBankPopup", () => How.EVENT_EXPOSURE, "EARN 250 TO OPEN!"),
        new("PiggyBankHelpPopup", () => null, "Every new star brings:"),
        new("PiggyBankResultPopup", () => WonStars(PiggyBankCollectPlace.Hard), "45"),
    ];

    static readonly Row[] pass =
    [
        new("PremiumPassAlarmPopup", () => InSeason(PremiumPassAlarmPopypType.Start), "</color> has started!"),
        new("PremiumPassPurchasePopup", () => InSeason(new object[] { PremiumPassPurchasePopupType.Continue, "shop" }), "PLAY ON FREE"),
        new("PremiumPassGainPopup", () => InSeason(null), "You have activated the"),
        new("PremiumPassHelpPopup", () => InSeason(null), "You can activate the"),
        new("PremiumPassRewardPopup", () => InSeason(new object[] { 27, RewardType.PREMIUM }), "BONUS REWARD"),
        new("PremiumPassPopup", () => InSeason(PremiumPassPopupState.ProgressCheck), "ACTIVATE"),
    ];

    static object? InSeason(object? param)
    {
        Root.Reload();
        Root.Data.gameData.record.currentLevelIndex = 60;
        ServerTime.Instance.Set(SeasonInfoManager.GetSeasonInfo(120)!.StartTime.AddDays(1).ToUniversalTime());
        return param;
    }

    static readonly Row[] leagues =
    [
        new("GoldenCupAlarmPopup", () => null, "Collect trophies and get awesome rewards!"),
        new("GoldenCupHelpPopup", () => null, "Ten players share a table."),
        new("GoldenCupPopup", () => LeaguePopup.View.CurrentRank, "GOLDEN CUP"),
        new("GoldenCupResultPopup", () => new object[] { 2, true, 6 }, "ROUND - 7"),
        new("GoldenCupTutorialPopup", () => new System.Numerics.Vector2(100, 200), "The golden cup is open!"),
        new("LeagueRewardPopup", () => new object[] { "hammer", 345, "event_starleague" }, "345"),
        new("MedalRushPopup", () => "animation", "MEDAL RUSH"),
        new("StarLeagueAlarmPopup", () => null, "Collect stars and get great rewards!"),
        new("StarLeaguePopup", () => LeaguePopup.View.CurrentRank, "STAR LEAGUE"),
    ];

    static readonly Row[] events =
    [
    ];

    static readonly Row[] raceAndTeams =
    [
    ];

    static object WonStars(PiggyBankCollectPlace place)
    {
        Root.Data.gameData.record.currentLevelIndex = 20;
        PiggyBankManager.CollectStars(3, place);
        return place;
    }

    static readonly Dictionary<string, Row> rows =
        new[] { ui, account, playflow, shop, pass, leagues, events, raceAndTeams }.SelectMany(room => room).ToDictionary(row => row.Name);

    public NamedPopupTests() => Preferences.DeleteAll();

    public static TheoryData<string> Names => [.. rows.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void APopupIsFilledByItsNameAndCanBeClosed(string name)
    {
        var row = rows[name];
        var closed = PopupManager.ShowAsync(name, row.Param());
        stage.Seconds(2);
        Assert.False(closed.IsCompleted, "it was refused");
        var texts = World.All<Label>().Select(label => label.Text).ToList();
        Assert.True(texts.Exists(text => text.Contains(row.Text)), $"\"{row.Text}\" isn't among \"{string.Join("\", \"", texts)}\"");
        stage.Until(() =>
        {
            if (!closed.IsCompleted) stage.Press(Key.Escape);
            return closed.IsCompleted;
        });
        AssertQuiet();
    }

    [Fact]
    public void ALeaguesPrizeIsGivenByWhoeverNamesItsPlace()
    {
        Root.Reload();
        int coins = Wallet.GetItemCount("coin");
        var closed = PopupManager.ShowAsync("LeagueRewardPopup", new object[] { "coin", 500, "event_goldencup" });
        stage.Seconds(1);
        stage.Tap("btnClaim");
        stage.Until(closed);
        Assert.Equal(coins + 500, Wallet.GetItemCount("coin"));
    }

    [Fact]
    public async Task APopupWithNothingToShowIsRefused()
    {
        var answer = PopupManager.ShowAsync("ReceiveItemsPopup", "nothing");
        stage.Until(() => answer.IsCompleted);
        Assert.Same(PopupManager.Refused, await answer);
        AssertQuiet();
    }
}
