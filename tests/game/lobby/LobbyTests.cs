/*
 * Plays the lobby as a user would: taps, keys and waits go through one GameFlow, and the results
 * are read from the live scene. Each case begins with a player who has cleared three levels. Moves
 * between tabs and popups take game time, so a case lets some pass, or awaits a popup by name,
 * before it looks. Wallet, preferences, language and the page manager are static, and cases set
 * them directly where no tap would do.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class LobbyTests
{
    readonly GameFlow flow = new(cleared: 3);

    /// <summary>
    /// Looks the swiper up at each call, because a change of page or a restart can replace it. The
    /// result is null if there's no swiper or no current tab.
    /// </summary>
    static TabType? Tab => TabSwiper.GetTabSwiper(CustomTabSwiperType.MainPage)?.CurrentTab?.TabType;
    static bool IsSeen(string name) => World.Find(name) is { IsLive: true };

    [Fact]
    public void The_bar_and_the_rubies_lead_to_the_pages()
    {
        Assert.Equal(CustomTabType.Home, Tab);
        foreach (var type in (CustomTabType[])[CustomTabType.Rank, CustomTabType.Team, CustomTabType.Mode, CustomTabType.Home])
        {
            flow.Tap(type.Name);
            flow.Stage.Seconds(0.5);
            Assert.Equal((type, true), (Tab, IsSeen("btnPlus")));
        }
        flow.Tap("CoinBar");
        flow.Stage.Seconds(0.5);
        // The bar with the rubies leads to the shop, the one page here on which btnPlus must be
        // hidden.
        Assert.Equal((CustomTabType.Shop, false), (Tab, IsSeen("btnPlus")));
    }

    [Fact]
    public void The_number_of_rubies_moves_only_while_the_shop_is_open()
    {
        var number = World.Find("CoinBar")!.All<Label>().First().Owner;
        // Taken once before the first tap. All three rounds are compared with these values, so
        // even a small shift that adds up from visit to visit is found.
        var (place, width) = (number.Offset, number.Width);
        for (int i = 0; i < 3; i++)
        {
            flow.Tap("Shop");
            flow.Stage.Seconds(0.5);
            Assert.True(number.Width > width);
            flow.Tap("Home");
            flow.Stage.Seconds(0.5);
            Assert.Equal((place, width), (number.Offset, number.Width));
        }
    }

    [Theory]
    [InlineData("mode", "Mode")]
    [InlineData("Mode", "Home")]
    [InlineData(4, "Home")]
    [InlineData(null, "Home")]
    public void The_lobby_can_open_at_a_named_page(object? param, string tab)
    {
        // The name has to match in upper and lower case: "Mode" opens its page, but "mode" leads
        // to Home, as do null and a value that isn't a string.
        PageManager.ChangeImmediate(nameof(MainPage), param);
        Assert.Equal(tab, Tab?.Name);
    }

    /// <summary>Some texts are longer in other languages.</summary>
    [Theory]
    [InlineData("Rank", "RANKING", DeviceLanguage.Spanish)]
    [InlineData("Shop", "Play money: you won't be charged", DeviceLanguage.English)]
    [InlineData("Shop", "Play money: you won't be charged", DeviceLanguage.German)]
    public void In_the_golden_cup_no_button_stands_on_a_pages_header(string tab, string key, DeviceLanguage language)
    {
        PageManager.ChangeImmediate(nameof(GoldenCupPage));
        LocalizationHelper.Manager.ChangeLanguage(language);
        flow.Tap(tab);
        flow.Stage.Seconds(0.5);
        // Looked up after the change of language, so that it equals the text on the label.
        string text = LocalizationHelper.GetString(key);
        var label = World.All<Label>().First(label => label.Owner.IsLive && label.Text == text);
        // The left end of the written text, not of the label's box: half the text's own width to
        // the left of the centre, scaled to world units.
        var begin = label.Owner.WorldCenter - new Vector2(label.PreferredSize.X / 2, 0) * label.Owner.WorldScale;
        // The language is static. It's set back before the assertion, which would otherwise leave
        // it changed for other tests when it fails.
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
        Assert.DoesNotContain(World.All<Button>(), button => button.Owner.IsLive && button.Owner.Covers(begin));
    }

    [Fact]
    public void Tab_reaches_all_that_the_shop_sells()
    {
        flow.Tap("Shop");
        flow.Stage.Seconds(0.5);
        // A set, because the focus may come round to the same control again. The 60 presses have
        // to be more than the page has stops, so a much larger shop needs a higher number.
        HashSet<Control> stops = [];
        for (int i = 0; i < 60; i++)
        {
            flow.Stage.Press(Key.Tab);
            flow.Stage.Seconds(0.2);
            stops.Add((Control)Focus.Current!);
        }
        var sold = World.Find("sections")!.All<Button>().Where(button => button.Owner.IsLive).ToArray();
        // Without this check, the next one would pass for a shop with no buttons at all.
        Assert.NotEmpty(sold);
        Assert.Empty(sold.Except(stops));
    }

    [Fact]
    public void Each_player_finds_their_own_lobby()
    {
        flow.Tap("Shop");
        flow.Stage.Seconds(0.5);
        Preferences.DeleteAll();
        // The news and the daily reward are settled only after DeleteAll, which would wipe out
        // what was stored before it.
        UpdatePopup.SetSeen();
        Daily7RewardManager.IsResting = true;
        Wallet.LoadFromJson("""["coin", 7]""");
        Wallet.Save();
        // Forget has to bring the open lobby from the shop to Home and from the old player's level
        // to LEVEL-1, without a restart.
        PlayerState.Forget();
        flow.Stage.Seconds(0.5);
        Assert.Equal((CustomTabType.Home, "LEVEL-1"), (Tab, GameFlow.NextLevel));
        Assert.Contains(World.Find("CoinBar")!.All<Label>(), label => label.Text == "7");
    }

    [Fact]
    public void The_back_key_asks_whether_to_quit()
    {
        flow.Stage.Press(Key.Escape);
        flow.Await(nameof(QuitPopup));
        Assert.False(IsSeen("CoinBar"));
        flow.Tap("btnNo");
        flow.Await(null);
        // The bar may need a frame to come back after the popup has closed.
        flow.Stage.Frames();
        Assert.True(IsSeen("CoinBar"));
    }

    [Fact]
    public void Sound_stays_as_it_was_set()
    {
        // The sound is on at first, so the first round turns it off and the second turns it on
        // again. The one toggle must set effects and music alike.
        foreach (bool isOn in (bool[])[false, true])
        {
            flow.Tap("btnSetting");
            flow.Await(nameof(LevelSettingPopup));
            flow.Tap("toggleSound");
            flow.Tap("btnClose");
            flow.Await(null);
            flow.Restart();
            Assert.Equal((isOn, isOn), (KzSoundHelper.EnableSFX, KzSoundHelper.EnableBGM));
        }
    }

    [Fact]
    public void The_back_key_closes_an_open_list_before_its_popup()
    {
        flow.Tap("btnSetting");
        flow.Await(nameof(LevelSettingPopup));
        flow.Tap("language");
        // The first press must close only the list of languages. The popup is left for the second
        // one.
        flow.Stage.Press(Key.Escape);
        flow.Stage.Seconds(0.5);
        Assert.Equal((nameof(LevelSettingPopup), false), (GameFlow.Popup, IsSeen("option")));
        flow.Stage.Press(Key.Escape);
        flow.Await(null);
    }

    /// <summary>A gift or a sync can bring the player to any level, perhaps past the extreme level that the lobby has offered.</summary>
    [Fact]
    public void The_lobby_follows_the_player_to_any_level()
    {
        // The list holds numbers of cleared levels. If its first entry were 20, a player with 20
        // cleared levels would be offered EXTREME LEVEL - 1, and one with 23 would be offered
        // LEVEL-24.
        int extreme = ExtremeLevelManager.ExtremeOpenLevelList[0];
        foreach (var (cleared, level) in ((int, string)[])[(extreme, "EXTREME LEVEL - 1"), (extreme + 3, $"LEVEL-{extreme + 4}")])
        {
            SetLevel(cleared);
            World.Find<TabMainPageHome>()!.Refresh();
            Assert.Equal(level, GameFlow.NextLevel);
        }
        // No Refresh follows this time, so the tap itself has to find the mode from the player's
        // progress.
        SetLevel(extreme);
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
        Assert.Equal(GAME_MODE.EXTREMELEVEL, MainPage.gameMode);
    }

    /// <summary>Another page may open while the player chooses boosters.</summary>
    [Fact]
    public void Nobody_pays_for_a_level_that_does_not_begin()
    {
        Wallet.LoadFromJson("""["coin", 1000]""");
        SetLevel(30);
        flow.Tap("btnPlay");
        flow.Await(nameof(ReadyPopup));
        flow.Tap("bubbleball");
        // The fade keeps the change of page under way while the popup closes, so the chosen level
        // can't begin and the booster must not be paid for.
        PageManager.Transition = new FadeTransition(5);
        PageManager.Change(nameof(MainPage));
        PopupManager.Close(true);
        flow.Stage.Seconds(1);
        Assert.Equal(1000, Wallet.GetItemCount("coin"));
    }

    [Fact]
    public void The_settings_lead_to_the_rules()
    {
        flow.Tap("btnSetting");
        flow.Await(nameof(LevelSettingPopup));
        flow.Tap("btnHelp");
        flow.Await(nameof(HowToPlayPopup));
        flow.Stage.Press(Key.Escape);
        flow.Await(null);
    }

    /// <summary>
    /// A tab whose news is fixed when it's made. Each object stands for one visit, so what was seen
    /// has to be remembered outside the tab.
    /// </summary>
    sealed class NewTab(bool isNews) : BaseTab
    {
        public override TabType TabType => CustomTabType.Rank;
        protected override AlarmPage AlarmPage => AlarmPage.RANK;
        protected override bool CanShowAlarm => isNews;
    }

    /// <summary>A player who has seen the page without news is still told of later news.</summary>
    [Fact]
    public void A_badge_shows_until_the_page_was_seen()
    {
        var swiper = World.Find<TabSwiperMainPage>()!;
        // The rows build on each other. A visit without news must not count as having seen any, so
        // the badge comes in the second row. After that visit the same news is old, and the third
        // row shows none.
        foreach (var (isNews, isShown) in ((bool, bool)[])[(false, false), (true, true), (true, false)])
        {
            var tab = new NewTab(isNews) { goAlarm = new("badge") };
            tab.Initialize(swiper);
            Assert.Equal(isShown, tab.goAlarm.Active);
            // Loading the page marks it as seen and takes the badge away at once.
            tab.OnDidLoad();
            Assert.False(tab.goAlarm.Active);
        }
    }
}
