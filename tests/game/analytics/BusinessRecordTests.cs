/*
 * Tests the loggers that write one line for a play, a visit, an offer or a used item. Each logger
 * collects what happens through its calls and sends a record at certain points, through
 * LogHelper's template to the analytics senders. The test class is one of those senders and joins
 * the values with "|", so the tests compare whole records, in which an empty field shows as "||".
 * Time passes only on the stage, so durations are exact.
 */
using QarthModule.CommonLog;

namespace Zephra.Game.Tests;

public sealed class BusinessRecordTests : IDisposable, IAnalyticsSender
{
    readonly Stage stage = BeginAnew();
    readonly List<string> records = [];

    public BusinessRecordTests() => Assert.True(AnalyticsHelper.AddSender(this));

    public void Dispose() => AnalyticsHelper.RemoveSender(this);

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.FACEBOOK;

    /// <summary>
    /// Only the values are kept, so the order of the fields is tested along with them.
    /// </summary>
    void IAnalyticsSender.SendLog(string eventName, EventParameters parameters) =>
        records.Add($"{eventName} {string.Join('|', parameters.Values)}");

    /// <summary>After a win, the log has no reason for a failure, even if the player has left the game for a while.</summary>
    [Fact]
    public void A_play_tells_its_result_its_moves_and_its_missions()
    {
        CoffreyStage.SetStageName("water");
        var play = new ClearInfoLogger();
        play.StartProcessWith(0, true, 20, new ClearMissionInfo("fish", 3), new("boat", 1));
        // The coin is added twice but listed once in the record.
        play.AddInventoryItem("coin");
        play.AddInventoryItem("coin");
        string stageName = CoffreyStage.StageName;
        play.SetFailReason("pause_app");
        play.PauseProcessWith(1, 8, 100);
        play.OnApplicationPause(false);
        stage.Seconds(10);
        play.OnContinue();
        play.OnEarnMoveCount(3);
        play.AddUsedItem("hammer");
        play.FinishProcessWith(WinInfo.WIN, 3, 5, 900, new("fish", 0), new("boat", 1));
        int coins = Wallet.GetItemCount("coin");
        // 20_3_18_5 are the moves: 20 at the start, 3 earned, 5 left, and so 20 + 3 - 5 = 18 used.
        // fish_3_0 is a mission that went from 3 to 0.
        Assert.Equal([$"Clearinfo 1|10.00|{stageName}|-1_3||20_3_18_5|fish_3_0/boat_1_1|1||900|||hammer|coin_{coins}|"], records);
    }

    sealed class Paper : IAnalyticsTemplate
    {
        public readonly List<string> Lines = [];
        public void LogEvent(string logName, string[] parameters) => Lines.Add($"{logName} {string.Join('|', parameters)}");
    }

    [Fact]
    public void Records_may_go_somewhere_else()
    {
        var (usual, paper) = (LogHelper.Template, new Paper());
        LogHelper.Template = paper;
        CoffreyLogHelper.SendLog(COFFREY_WHERE.ready, $"{COFFREY_INVEN.undo}", 1);
        // The template is static, so the usual one is put back before anything is asserted. A
        // failed assertion would otherwise leave the paper to other tests.
        LogHelper.Template = usual;
        Assert.Empty(records);
        // One call writes three lines, one for the coin and two for the undo. The fifth and sixth
        // fields are the thing and its count.
        Assert.Equal(["coin|1", "undo|1", "undo|1"], paper.Lines.Select(line => string.Join('|', line.Split('|')[4..6])));
    }

    [Fact]
    public void A_visit_tells_how_smooth_it_was()
    {
        PerformanceInfoLogger.Initialize();
        // The first field counts the starts of a day and the second the days: two starts give 2|1,
        // and the first start of the next day gives 1|2.
        PerformanceInfoLogger.Initialize();
        var visit = new PerformanceInfoLogger("lobby");
        visit.Enter();
        stage.Seconds(2);
        visit.Leave();
        // The visit is already over, so this adds no record.
        visit.Leave();
        SetTime(Clock.UtcNow.AddDays(1));
        PerformanceInfoLogger.Initialize();
        visit.Enter();
        Assert.Equal(["2|1|Enter|lobby||", "2|1|Leave|lobby|2.00|60.00", "1|2|Enter|lobby||"],
            records.Select(record => record["Performanceinfo movement|".Length..]));
    }

    /// <summary>The time for thinking ends with the player's first decision. All later times are measured from the last decision.</summary>
    [Theory]
    [InlineData(Classification.REWARD, "success", "reward|success|lack_of_coin|shop|watch|2.50||30.00")]
    [InlineData(Classification.IAP, "UserCancelled", "iap|fail|lack_of_coin|shop|watch|2.50|UserCancelled|30.00")]
    [InlineData(Classification.INTERSTITIAL, "success", "interstitial|success|||||success|30.00")]
    [InlineData(null, "close", "chance|fail|lack_of_coin|shop||34.50||")]
    public void An_offer_tells_what_became_of_it(Classification? way, string end, string record)
    {
        // With a decision, thinking takes 2.50 seconds, up to the "pay" that "watch" later
        // replaces, and 30.00 run from "watch" to the end. Without one, it takes 2.5 + 2 + 30 =
        // 34.50, and the last time stays empty.
        var offer = new ChanceInfoLogger("shop", How.LACK_OF_COIN);
        stage.Seconds(2.5);
        if (way != null) offer.ChanceClassfication(Classification.USECOIN, "pay");
        stage.Seconds(2);
        if (way is { } taken) offer.ChanceClassfication(taken, "watch");
        stage.Seconds(30);
        offer.EndProcessWith(end);
        // An offer ends once: the second call must add no record.
        offer.EndProcessWith(end);
        Assert.Equal([$"Chanceinfo {record}|{CoffreyStage.StageName}|"], records);
    }

    [Fact]
    public void A_thing_may_have_another_worth_and_name_in_the_log()
    {
        CoffreyLogger.SetValue("kite", 1.33f);
        CoffreyLogger.inventoryAliases["kite"] = "dragon";
        CoffreyLogger.InventoryLog(CoffreyStatus.USE, "Ready", "kite", 3);
        CoffreyLogger.inventoryAliases.Clear();
        // The worth is 3 * 1.33 = 3.99, under the alias and with the place in small letters.
        Assert.EndsWith($"|Use|ready|{CoffreyStage.StageName}|dragon|3|3.99|0|0", Assert.Single(records));
        // A thing without a set value is worth nothing, and asking for it is no error.
        Assert.Equal(0, CoffreyLogger.GetTotalPrice("nothing", 3));
    }

    [Fact]
    public void An_offer_tells_where_it_stands_and_why_a_purchase_failed()
    {
        var offer = new ChanceInfoLogger("shop", How.ICON_TOUCH) { CustomContent = "red" };
        Assert.True(offer.IsChanceState && offer.IsProcessing);
        offer.ChanceClassfication(Classification.IAP, "kit");
        Assert.Equal((Classification.IAP, ChanceTimeStamp.START), (offer.CurrentState, offer.CurrentTimeOn));
        offer.EndProcessWith(new ErrorReason(false, "UserCancelled"));
        Assert.True(offer.IsDoneTime && !offer.IsProcessing);
        // No time passes on the stage, so both durations are 0.00. The custom content is the last
        // field.
        Assert.Equal($"Chanceinfo iap|fail|icon_touch|shop|kit|0.00|UserCancelled|0.00|{CoffreyStage.StageName}|red",
            Assert.Single(records));
    }

    /// <summary>
    /// The percentage is cut down to whole hundreds but is at least 100: 150 gives 100, 210 gives
    /// 200, and 75 is raised to 100. A whole of 0 gives 100 too, without a division by zero.
    /// </summary>
    [Theory]
    [InlineData(1500, 1000, 100), InlineData(2100, 1000, 200), InlineData(30, 40, 100), InlineData(0, 0, 100)]
    public void How_well_a_level_went_is_told_in_whole_hundreds(int part, int whole, int quality) =>
        Assert.Equal(quality, PlayLogger.Hundreds(part, whole));
}
