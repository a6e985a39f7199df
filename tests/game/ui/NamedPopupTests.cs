/*
 * Opens popups by their names through PopupManager, as code does that knows just a name and an
 * untyped parameter. Tables of rows give each popup a parameter, a text that must appear and,
 * where Escape doesn't close it, a button. The tables are joined into one dictionary, whose names
 * feed the main theory. Further tests look at the answers, at the moment a reward is given and at
 * a refused parameter. The stage comes from the base class.
 */
using System.Numerics;
using QarthPlatform.Trovan.Kit;

namespace Zephra.Game.Tests;

public sealed class NamedPopupTests : UiWorld
{
    /// <summary>A popup with its parameter, a text that it then shows, and the button that closes it if Escape doesn't.</summary>
    sealed record Row(string Name, Func<object?> Param, string Text, string? Button = null);

    static readonly Row[] ui =
    [
        new("CommonTwoButtonPopup", () => new CommonTwoButtonPopup.Param("SURE?", "Leave?", null, "CANCEL", "LEAVE"), "LEAVE"),
        new("ConnectedFailPopup", () => null, "Please check your internet connection"),
        new("ErrorPopup", () => ErrorType.Ad, "The ad is currently unavailable,\ncould you try again in a minute?"),
        new("InputNamePopup", () => "Yui", "3/15"),
        new("ChangeNamePopup", () => null, "CHANGE NAME"),
    ];

    /// <summary>
    /// Levels are counted from 0 in the data and from 1 on the screen, so a lastLevelIndex of 6 is
    /// shown as "Lv.7".
    /// </summary>
    static readonly Row[] account =
    [
        new("DatasyncPopup", () => null, "Sign in and your game is safe."),
        new("DatasyncSelectDataPopup", () => new object?[]
            { new UserGameData { lastLevelIndex = 6 }, new Dictionary<string, int> { ["coin"] = 120 }, null, null }, "Lv.7", "btnClose"),
        new("DatasyncSignOutPopup", () => null, "SIGN OUT?"),
        new("DatasyncSignErrorPopup", () => LoginBridge.TYPE.FACEBOOK, "Signing in didn’t work."),
        new("DatasyncSignResultPopup", () => "signout", "You’ve successfully signed out!"),
        new("ReceiveItemsPopup", () => new List<ItemInfo> { new(null, null, "coin", null, 234) }, "234"),
    ];

    /// <summary>
    /// Here too the index is raised by one for display: pack[24] is level 25, and 32 is shown as
    /// 33.
    /// </summary>
    static readonly Row[] playflow =
    [
        new("ReadyPopup", () => new object[] { Root.Data.pack[24], GAME_MODE.NORMAL }, "LEVEL - 25"),
        new("RevivalPopup", () => Lost(3), "NO MORE SPACE!"),
        new("ResultPopup", () => new object[] { 0, false, 32, false }, "LEVEL - 33"),
        new("ClearRewardPopup", () => new object[] { 3, 9, 50 }, "+50"),
        new("ExtremeResultPopup", () => new object[] { 0, false, 2 }, "EXTREME LEVEL - 3"),
        new("ClassicModeResultPopup", () => new ClassicModeResultPopup.ClassicModeResultPopupParam(true, 31), "NEW RECORD!"),
        new("PlayVideoRewardPopup", () => null, "FREE LASER"),
        new("PlaySettingPopup", () => null, "PAUSE"),
        new("QuitPopup", () => "reset", "RESTART"),
        new("RatePopup", () => null, "Do you like Zephra?"),
        new("ThankyouPopup", () => null, "THANK YOU!"),
        new("HavingFunPopup", () => null, "HAVING FUN?"),
        new("FeedbackPopup", () => null, "WHAT’S MISSING?"),
        new("HowToPlayPopup", () => null, "HOW TO PLAY"),
        new("ThunderTutorialPopup", () => null, "THUNDER"),
        new("EditorErrorPopup", () => "Two keys and one lock", "Two keys and one lock"),
        new("LevelSettingPopup", () => null, "SETTINGS"),
        new("UpdatePopup", () => null, "- 120 new levels!"),
        new("StoreUpdatePopup", () => null, "NEW VERSION"),
        new("ControlCenterPushPopup", () => new ControlCenter.Msg("1", "For you", "", "", "thunder", "5"), "For you"),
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

    /// <summary>
    /// Puts the player at level 60, one day into season 120, and hands the parameter on. C#
    /// evaluates the parameter before this body runs, so it must not depend on the season.
    /// </summary>
    static object? InSeason(object? param)
    {
        Root.Reload();
        SetLevel(60);
        SetTime(SeasonInfoManager.GetSeasonInfo(120)!.StartTime.AddDays(1));
        return param;
    }

    static readonly Row[] leagues =
    [
        new("GoldenCupAlarmPopup", () => null, "Collect trophies and get awesome rewards!"),
        new("GoldenCupHelpPopup", () => null, "Ten players share a table."),
        new("GoldenCupPopup", () => LeaguePopup.View.CurrentRank, "GOLDEN CUP"),
        new("GoldenCupResultPopup", () => new object[] { 2, true, 6 }, "ROUND - 7"),
        new("GoldenCupTutorialPopup", () => new Vector2(100, 200), "The golden cup is open!"),
        new("LeagueRewardPopup", () => new object[] { "hammer", 345, "event_starleague" }, "345"),
        new("MedalRushPopup", () => "animation", "MEDAL RUSH"),
        new("StarLeagueAlarmPopup", () => null, "Collect stars and get great rewards!"),
        new("StarLeaguePopup", () => LeaguePopup.View.CurrentRank, "STAR LEAGUE"),
    ];

    /// <summary>
    /// EventResultPopup shows its 7 unchanged, unlike ResultPopup, which adds one to the index it
    /// gets.
    /// </summary>
    static readonly Row[] events =
    [
        new("EventOfferPopup", () => In(EVENT_TYPE.SUMMER, How.EVENT_EXPOSURE), "ONE TIME ONLY!"),
        new("EventAlarmPopup", () => In(EVENT_TYPE.SUMMER, EVENT_POPUP_TYPE.PLAY), "SUMMER CHALLENGE"),
        new("EventResultPopup", () => In(EVENT_TYPE.SUMMER, new object[] { 2, true, 7, false, EVENT_TYPE.SUMMER }), "EVENT LEVEL - 7"),
        new("EventRewardPopup", () => new object[] { EVENT_TYPE.SUMMER, 1 }, "150", "btnClaim"),
        new("AdventureEventPopup", () => ADVENTUREEVENT_POPUP_TYPE.CLEAR_02, "WELL DONE!"),
        new("AdventureEventResultPopup", () =>
        {
            // The popup shows the state of the manager, so the event must be entered and its
            // result set before it opens.
            CustomAdventureManager.EnterEvent();
            CustomAdventureManager.SetResult(true);
            return new object[] { true, 3 };
        }, "EVENT LEVEL - 1"),
        new("MissionPopup", () => 60, "DAILY MISSION"),
        new("MissionTutorialPopup", () => null, "DAILY MISSION", "btnOk"),
        new("Daily7RewardPopup", () => null, "Today"),
        new("StarQuestPopup", () => null, "STAR QUEST"),
        new("StarQuestRewardPopup", () => new object[] { "Paper ball", 10, "obj_ball" }, "Paper ball Unlocked!"),
        new("StarQuestTutorialPopup", () => null, "00/"),
        new("BallInfoPopup", () => new object[] { BallSkins.Plain, new List<StarQuestInfo> { BallSkins.Plain } }, "ball"),
        new("WelcomebackPopup", () => null, "We missed you!"),
        new("SurveyPopup", () => null, "SURVEY"),
    ];

    static object In(EVENT_TYPE type, object param)
    {
        // Four days into the event in a fixed year, so the test gives the same result whatever
        // today's date is.
        SetTime(EventManager.GetEvent(type)!.StartIn(2027).AddDays(4));
        return param;
    }

    static readonly Row[] raceAndTeams =
    [
        new("SelectBadgePopup", () => null, "TEAM BADGE"),
        new("TeamEditPopup", () => null, "EDIT TEAM"),
        new("TeamInfoPopup", () => new TeamInfoPopup.Param(new("7", "Night Owls"), "ByTeams"), "Night Owls"),
        new("TeamJoinTutorialPopup", () => new Vector2(1, 2), "Join a team"),
        new("TeamTabTutorialPopup", () => null, "Teams are open!"),
        new("TolvarRaceEnterPopup", () => Race(), "START", "btnClose"),
        new("TolvarRaceProgressPopup", () => Race(12), "Yui", "btnClose"),
        new("TolvarRaceRewardPopup", () => Race(15, isOver: true), "You finished 1st!"),
    ];

    /// <summary>
    /// The board is made for its effect alone: the popup for a lost game needs a game to belong to.
    /// </summary>
    static object Lost(int revival)
    {
        _ = new TestBoard("normal 1");
        return revival;
    }

    /// <summary>
    /// Collects 3 stars first, so that the popup has something to show: 45 for a hard level.
    /// </summary>
    static object WonStars(PiggyBankCollectPlace place)
    {
        SetLevel(20);
        PiggyBankManager.CollectStars(3, place);
        return place;
    }

    /// <summary>
    /// Makes a race that ends tomorrow. A score of 0 means that there's no table yet; any other
    /// gives a table with the player alone in first place, which is why the reward popup says
    /// "1st".
    /// </summary>
    static TolvarRaceData Race(int score = 0, bool isOver = false)
    {
        // The table's entry has the same id, so it is taken for the player's own.
        KaironHelper.Pretend("me");
        var tomorrow = ServerTimeManager.UtcNow.AddDays(1);
        return new(new("zephra-race1-18", 18, "race", tomorrow, tomorrow, true, [], [], null),
            score == 0 ? LeaderboardData.None
                : new("race", isOver, [new("me", "Yui", score, 1, 1)], new Dictionary<string, int> { ["coin"] = 300 }));
    }

    /// <summary>
    /// Static fields are set in the order in which they are written, so this must stay below the
    /// tables, which would still be null otherwise. ToDictionary throws if a popup is listed twice.
    /// </summary>
    static readonly Dictionary<string, Row> rows =
        new[] { ui, account, playflow, shop, pass, leagues, events, raceAndTeams }.SelectMany(room => room).ToDictionary(row => row.Name);

    /// <summary>
    /// Just the names are handed to the theory, because a row holds a delegate, which xUnit can't
    /// serialize to list each case by itself.
    /// </summary>
    public static TheoryData<string> Names => [.. rows.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void A_popup_is_filled_by_its_name_and_can_be_closed(string name)
    {
        var row = rows[name];
        // The task ends when the popup is closed, so it is kept and not awaited here. If it has
        // ended after two seconds with nothing pressed, the popup never stayed open.
        var closed = PopupManager.ShowAsync(name, row.Param());
        stage.Seconds(2);
        Assert.False(closed.IsCompleted, "it was refused");
        // Takes the labels of the whole world, so the message of a failed test shows what was
        // there instead.
        var texts = World.All<Label>().Select(label => label.Text).ToList();
        Assert.True(texts.Exists(text => text.Contains(row.Text)), $"\"{row.Text}\" isn't among \"{string.Join("\", \"", texts)}\"");
        if (row.Button is { } button)
        {
            // Some buttons come later than the popup itself, and a tap before that would be lost.
            stage.Until(() => World.Find(button)?.IsLive == true);
            stage.Tap(button);
        }
        // Presses Escape again at each check until the task ends, since a single press may come
        // while the popup can't take it. After a tap on a button, it may have ended already.
        stage.Until(() =>
        {
            if (!closed.IsCompleted) stage.Press(Key.Escape);
            return closed.IsCompleted;
        });
        AssertQuiet();
    }

    /// <summary>
    /// The answer is a word for the choice and not for the button: btnClose gives "no". Null is a
    /// valid answer too, as for ExtremeRewardPopup.
    /// </summary>
    [Theory]
    [InlineData("PlaySettingPopup", null, "btnPlay", "keepplay")]
    [InlineData("PlaySettingPopup", null, "btnRestart", "reset")]
    [InlineData("QuitPopup", "play", "btnYes", "main")]
    [InlineData("QuitPopup", "play", "btnClose", "no")]
    [InlineData("HavingFunPopup", null, "btnYes", "yes")]
    [InlineData("RatePopup", null, "btnClose", "no")]
    [InlineData("LevelSettingPopup", null, "btnHelp", "help")]
    [InlineData("ExtremeRewardPopup", null, "btnClaim", null)]
    public void A_popup_opened_by_its_name_tells_what_the_player_chose(string name, string? param, string button, string? choice)
    {
        var closed = PopupManager.ShowAsync(name, param);
        stage.Seconds(3);
        stage.Tap(button);
        Assert.Equal(choice, stage.Until(closed));
    }

    [Fact]
    public void A_clears_reward_is_given_as_soon_as_its_popup_comes()
    {
        int coins = Wallet.GetItemCount("coin");
        PopupManager.ShowAsync("ClearRewardPopup", new object[] { 3, 9, 50 }).Forget();
        // The popup is still open and nothing has been tapped, so the coins can't depend on how
        // the player leaves it.
        stage.Seconds(0.1);
        Assert.Equal(coins + 50, Wallet.GetItemCount("coin"));
    }

    [Fact]
    public void A_leagues_reward_is_given_by_whoever_names_its_place()
    {
        Root.Reload();
        // Counted after the reload, so that just the popup's gift lies between the two counts.
        int coins = Wallet.GetItemCount("coin");
        var closed = PopupManager.ShowAsync("LeagueRewardPopup", new object[] { "coin", 500, "event_goldencup" });
        stage.Seconds(1);
        stage.Tap("btnClaim");
        stage.Until(closed);
        Assert.Equal(coins + 500, Wallet.GetItemCount("coin"));
    }

    [Fact]
    public async Task A_popup_with_nothing_to_show_is_refused()
    {
        // A string is not the list of items that this popup takes.
        var answer = PopupManager.ShowAsync("ReceiveItemsPopup", "nothing");
        // Awaiting alone wouldn't move the stage on, so the frames are run until the task has
        // ended.
        stage.Until(() => answer.IsCompleted);
        // Refused is an object of its own, so a caller can tell it from null, which a popup may
        // give as its answer.
        Assert.Same(PopupManager.Refused, await answer);
        AssertQuiet();
    }
}
