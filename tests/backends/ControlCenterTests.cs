/*
 * Sends presents and permissions over HTTP to the backend's control centre and checks what the
 * game makes of them. A present goes from Send to the server, with Fetch into
 * ControlCenter.MessageList, and with UseMessage into the wallet, the levels or the balls, where
 * Count reads the outcome. Restart reads back what is on disk, so a test has to flush the
 * preferences first if progress is to last.
 */
namespace Zephra.Backends.Tests;

public sealed class ControlCenterTests : TestServices
{
    /// <summary>
    /// Field initialisers run before the base constructor, so this is the locale from before any
    /// set-up.
    /// </summary>
    readonly string locale = App.Locale;

    public ControlCenterTests()
    {
        Root.Reload();
        _ = PlatformContext.installed; // reading this stores the present time as that of the first start
    }

    public override void Dispose()
    {
        App.Locale = locale;
        Profile.SetUserLv(Profile.UsualUserLv);
        base.Dispose();
    }

    void Send(string source, string item, string amount) =>
        Post("/controlcentre/send", new { title = "Sorry & hello!", desc = "50 %+", source, item, amount });

    void Fetch() => Stage.Until(ControlCenter.GetControlCenterInfo());

    /// <summary>Kills the program, and starts it again with what has been written to disk.</summary>
    void Restart()
    {
        Preferences.Open(Folders.Data);
        BeginRun();
        Root.Reload();
    }

    static int Count(string thing) => thing switch
    {
        "level" => Root.Data.gameData.LevelNumber,
        "stars" => Root.Data.pack.levelRecords.Sum(level => level.record.starCount),
        "missing balls" => Root.Data.starQuest.quests.Count(ball => !ball.record.isGet),
        _ => Wallet.GetItemCount(thing),
    };

    /// <summary>
    /// The wallet starts with 200 coins, so 100000 more make 100200, and two starter kits of 300
    /// coins each make 800. Level 4 brings 9 stars, three for each of the three levels before it.
    /// </summary>
    [Theory]
    [InlineData("", "thunder", "5", "thunder", 5)]
    [InlineData("inventory", "coin", "100000", "coin", 100_200)]
    [InlineData("shop", "newstarterkit", "2", "coin", 800)]
    [InlineData("", "newstarterkit_pkg", "1", "hammer", 1)]
    [InlineData("", "levelcontrol", "4", "level", 4)]
    [InlineData("", "levelcontrol", "4", "stars", 9)]
    [InlineData("", "allballskin", "1", "missing balls", 0)]
    [InlineData("", "piggybank_reset", "", "coin", 200 + PiggyBankManager.OriginalMaxCoin)]
    public void What_the_studio_sends_is_given_once_whenever_the_program_is_killed(string source, string item, string amount,
        string thing, int count)
    {
        int before = Count(thing);
        Send(source, item, amount);
        Fetch();
        Fetch();
        var msg = Assert.Single(ControlCenter.MessageList);
        Assert.Equal(("Sorry & hello!", "50 %+"), (msg.title, msg.desc));
        Preferences.Flush();
        Restart();
        Assert.Equal(before, Count(thing));

        // A save begins while the goods are handed out: it must have all of them or none.
        Fetch();
        Thread? save = null;
        // The first change of an item starts the save on another thread while UseMessage may still
        // be at work. If the goods could be written piecemeal, the count after the restart would
        // be wrong.
        Wallet.itemChangedCallback += SaveNow;
        ControlCenter.UseMessage(ControlCenter.MessageList[0]);
        Wallet.itemChangedCallback -= SaveNow;
        save?.Join();
        // Where no wallet item has changed, as may be with levels, stars or balls, no save has
        // begun, and it is made here.
        if (save == null) Preferences.Flush();
        Restart();
        Assert.Equal(count, Count(thing));
        Fetch();
        Assert.Empty(ControlCenter.MessageList);

        void SaveNow(InventoryItem _, int __)
        {
            if (save == null) (save = new(Preferences.Flush)).Start();
        }
    }

    [Fact]
    public void Where_nobody_takes_a_message_the_system_shows_it()
    {
        var (ask, asked) = (App.Ask, "");
        // The stored text is never empty, so the comparison yields true and the dialogue counts as
        // answered with yes, which hands out the 5 thunders. Left-to-right marks are taken out, as
        // they would upset the comparison below.
        App.Ask = (title, text, yes, no) => (asked = $"{title}|{text.Replace("\u200e", "")}|{yes}|{no}") != "";
        ControlCenter.OnMessageArrived = null;
        Send("", "thunder", "5");
        Fetch();
        Fetch();
        App.Ask = ask;
        Assert.Equal(("Sorry & hello!|50 %+\nThunder x5|OK|", 5), (asked, Count("thunder")));
    }

    /// <summary>
    /// Index 1 is level 2. Sending level 3 takes the player past it and empties the list of coin
    /// blocks; sending level 2 keeps the entry. The second number is the count of entries left.
    /// </summary>
    [Theory]
    [InlineData(3, 0)]
    [InlineData(2, 1)]
    public void Coin_blocks_of_a_level_that_is_sent_pay(int sent, int paid)
    {
        var game = Root.Data.gameData.record;
        (game.currentLevelIndex, game.coinAddBlockIndex) = (1, [7]);
        Presents.Find("", "levelcontrol", $"{sent}", "")!();
        Assert.Equal(paid, game.coinAddBlockIndex.Count);
    }

    [Fact]
    public void Levels_that_are_sent_lead_nobody_back()
    {
        Root.Data.pack.ClearFirst(6);
        Root.Data.pack.levelRecords[2].record.isClear = false;
        SetLevel(6);
        // The player is already beyond level 5 and has a gap at index 2. Sending 5 must keep level
        // 7 and leave 18 stars, three for each of six levels.
        Presents.Find("", "levelcontrol", "5", "")!();
        Assert.Equal((7, 18), (Count("level"), Count("stars")));
    }

    [Fact]
    public void The_next_player_at_the_computer_does_not_get_it_once_more()
    {
        Send("", "hammer", "1");
        Fetch();
        ControlCenter.UseMessage(ControlCenter.MessageList[0]);
        // What marks a message as used has to outlast the wiping of the player's values, or the
        // hammer would arrive again.
        DeviceSettings.DeletePlayersValues();
        PlayerState.Forget();
        Fetch();
        Assert.Empty(ControlCenter.MessageList);
    }

    [Theory]
    [InlineData("", "coin", "-5")]
    [InlineData("", "coin", "0")]
    [InlineData("", "coin", "2000000000")]
    [InlineData("", "coin", "99999999999999")]
    [InlineData("", "coin", "many")]
    [InlineData("shop", "newstarterkit", "90000")]
    [InlineData("", "sword", "1")]
    [InlineData("cellar", "coin", "1")]
    [InlineData("shop", "coin", "1")]
    [InlineData("", "premiumpassbundle", "0")]
    public void What_makes_no_sense_never_reaches_the_player(string source, string item, string amount)
    {
        Send(source, item, amount);
        // A good message after the bad one proves that the fetch worked; an empty list could also
        // mean that nothing arrived.
        Send("", "hammer", "1");
        Fetch();
        Assert.Equal("hammer", Assert.Single(ControlCenter.MessageList).item);
    }

    /// <summary>
    /// A running game gets messages at once, also in countries where it doesn't request a profile. Players get all that was sent to them,
    /// but nothing that was sent to everybody before their first start.
    /// </summary>
    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    public void A_running_game_hears_of_a_present_at_once(string locale)
    {
        App.Locale = locale;
        // The constructor has stored the present time as the first start, so a clock one day back
        // dates both messages before it. The coins for everybody are dropped, the thunder
        // addressed by vid is kept.
        Backend.Clock.Set(Clock.UtcNow.AddDays(-1));
        Send("", "coin", "500");
        Post("/controlcentre/send", new { vid = Profile.VID, item = "thunder", amount = "1" });
        Backend.Clock.Set(Clock.UtcNow);
        Login();
        FirebaseInitializer.BeforeSceneLoad();
        ControlCenter.Register();
        Stage.Until(Platform.InitAsync());
        Stage.Seconds(2);
        Send("", "hammer", "1");
        // No Fetch follows the last send, so the running game itself has to pick up the hammer.
        Stage.Until(() => ControlCenter.MessageList.Count > 1);
        Assert.Equal(["hammer", "thunder"], ControlCenter.MessageList.Select(message => message.item).Order());
    }

    [Fact]
    public void The_studio_says_what_a_player_may_do()
    {
        Post("/controlcentre/allow", new { vid = Profile.VID, userLv = 1 << 22 });
        Fetch();
        Assert.True(Profile.IsBigMouth);
        App.Locale = "de-DE";
        Fetch();
        Assert.False(Profile.IsBigMouth);
    }

    [Theory]
    [InlineData(Fault.Failing)]
    [InlineData(Fault.Lying)]
    [InlineData(Fault.Unauthorised)]
    public void A_broken_control_centre_changes_nothing(Fault fault)
    {
        Profile.SetUserLv(1 << 22);
        Send("", "hammer", "1");
        Backend.Faults["controlcentre"] = fault;
        Fetch();
        Assert.Equal((0, true), (ControlCenter.MessageList.Count, Profile.IsBigMouth));
        Backend.Faults.Mend();
        // A failed fetch must not mark the message as seen, or it would be missing here.
        Fetch();
        Assert.Single(ControlCenter.MessageList);
    }

    [Theory]
    [InlineData("/controlcentre/api/v1/profile?data=", true), InlineData("/controlcentre/nowhere?data=", false)]
    public void The_studio_answers_direct_requests(string path, bool isAnswered)
    {
        string answer = Stage.Until(KestraRequest.GetAsync($"{Backend.Address.GetLeftPart(UriPartial.Authority)}{path}",
            new Dictionary<string, string> { ["protocolVer"] = "2.1", ["vid"] = "a&b" }));
        Assert.Equal(isAnswered, answer.Contains("\"userLv\""));
    }
}
