/*
 * Hands out each kind of gift once, then sets the services back and starts the program again, and
 * checks that the wallet grows only once. The dictionary pairs the action that offers a gift with
 * the one that receives it, and Gifts_come_once takes every pair through the same steps. The
 * actions share the services' clock, which the constructor sets to the fifth day after the
 * season's start and which the cup and the race move on when their prize is due.
 */
namespace Zephra.Backends.Tests;

/// <summary>Gifts and rewards that the services offer a second time, because they have lost the record that the player has them.</summary>
public sealed class GiftTests : TestServices
{
    /// <summary>The start of a golden cup's season. The race's next season begins some days later.</summary>
    static readonly DateTime start = new(2026, 5, 14, 8, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Receive runs again after the gift has been taken, so it has to cope with finding nothing
    /// new.
    /// </summary>
    readonly Dictionary<string, (Action Offer, Action Receive, string Goods, int Count)> gifts;

    public GiftTests()
    {
        Startup.Register();
        SetTime(start.AddDays(5));
        Stage.Until(ServerTime.Instance.Fetch());
        Login();
        gifts = new()
        {
            ["inbox"] = (() => Post("/gifts/send", new { KaironHelper.UserId, type = "inventory", itemId = "hammer", itemCount = 3 }),
                OpenInbox, "hammer", 3),
            ["exchange"] = (() => Backend.InTurn(() => Backend.Get<RewardExchange>()
                .Give(new(KaironHelper.UserId!, "goldencup", [new("hammer", 2)]))), FetchPrize, "hammer", 2),
            ["studio"] = (() => Post("/controlcentre/send", new { item = "thunder", amount = "5" }), ReadMessages, "thunder", 5),
            ["cup"] = (WinCup, ClaimCup, "coin", 300),
            ["race"] = (WinRace, EndRace, "coin", 500),
        };
    }

    void OpenInbox()
    {
        Stage.Until(CustomYulfenHelper.Load());
        // On later runs the inbox may be empty, and then there is no button to tap.
        if (!CustomYulfenHelper.HasItems) return;
        // The task is awaited only after the tap, because the popup needs the tap to finish.
        var receiving = CustomYulfenHelper.ShowDefaultReceiveItemsPopup();
        Stage.Seconds(1);
        Stage.Tap("btnReceive");
        Stage.Until(receiving);
    }

    void FetchPrize() => Assert.True(Stage.Until(
        ExchangeRewardExtension.CheckAndConsumeRewardWithRewardPopup(_ => Task.CompletedTask, COFFREY_WHERE.event_goldencup)));

    void ReadMessages()
    {
        Stage.Until(ControlCenter.GetControlCenterInfo());
        // The loop runs over a copy, so using a message may change the list.
        foreach (var message in ControlCenter.MessageList.ToArray()) ControlCenter.UseMessage(message);
    }

    void WinCup()
    {
        SetLevel(Root.Data.pack.levelRecords.Count);
        Stage.Until(GoldenCupManager.Init());
        for (int i = 0; i < 200; i++) GoldenCupManager.LevelClear();
        // Waits until the requests are done and the rank is known, so that the cup is won before
        // the clock moves on.
        Stage.Until(() => !WebRequestHelper.IsBusy && GoldenCupManager.MyRank == 1);
    }

    void ClaimCup()
    {
        SetTime(start.AddDays(8));
        Stage.Until(GoldenCupManager.SyncWithServer());
        Stage.Until(GoldenCupManager.RequestGetReward());
        FetchPrize();
    }

    void WinRace()
    {
        SetLevel(40);
        Assert.Equal(JoinResultType.Success, Stage.Until(TolvarRaceHelper.JoinAsync()));
        for (int i = 0; i < 15; i++) Stage.Until(TolvarRaceHelper.SubmitAsync());
    }

    void EndRace()
    {
        SetTime(start.AddDays(6.1));
        var race = Stage.Until(TolvarRaceHelper.GetTolvarRaceDataAsync(forceUpdate: true))!;
        // Only a finished race can be confirmed. Once that is done, later calls pass over this
        // step.
        if (race.State == LeaderBoardState.Finished) Assert.True(Stage.Until(TolvarRaceHelper.ConfirmAsync(race.LeaderboardData)));
    }

    /// <summary>Starts the program again, on the same computer or on the player's other one.</summary>
    void Start(bool isElsewhere)
    {
        // The player's own settings must be read before everything is deleted: they are all that
        // the other computer gets. The rest has to come back through the login. Flush comes before
        // Open, so that Open finds these values in the folder.
        var kept = DeviceSettings.PlayersValues;
        if (isElsewhere) Preferences.DeleteAll();
        DeviceSettings.Replace(kept);
        Preferences.Flush();
        Preferences.Open(Folders.Data);
        BeginRun();
        Login();
    }

    public static MatrixTheoryData<string, bool> Gifts => new(["inbox", "exchange", "studio", "cup", "race"], [false, true]);

    [Theory]
    [MemberData(nameof(Gifts))]
    public void Gifts_come_once(string gift, bool isElsewhere)
    {
        var (offer, receive, goods, count) = gifts[gift];
        offer();
        // Counted after the offer, so that nothing the offer itself changes is taken for the gift.
        // With 1000 coins here, the cup must lead to 1300, and still to 1300 after two more
        // starts, not to 1600 or 1900.
        int before = Wallet.GetItemCount(goods);
        PutServicesBack(receive);
        Assert.Equal(before + count, Wallet.GetItemCount(goods));
        for (int start = 0; start < 2; start++)
        {
            Start(isElsewhere);
            receive();
        }
        Assert.Equal(before + count, Wallet.GetItemCount(goods));
    }
}
