/*
 * Plays through the questions about terms, privacy and ads that KzConsentHelper shows, and checks
 * what Platform remembers of the answers. The country comes from App.Locale, the language from
 * LocalizationHelper, and the two are set independently. A test starts a question, keeps the
 * unfinished task, taps on the stage and then runs it until the task ends. Locale, browser and
 * language are static, so Dispose puts them back for the tests that follow.
 */
using System.Numerics;

namespace Zephra.Game.Tests;

public sealed class ConsentTests : IDisposable
{
    readonly Stage stage = BeginAnew();
    readonly string locale = App.Locale;
    readonly Action<string> browse = App.Browse;

    public ConsentTests()
    {
        Startup.Register();
        // The language is chosen only once, by the country of the first start.
        Assert.Equal(DeviceLanguage.English, LocalizationHelper.Manager.GetLanguage());
    }

    public void Dispose()
    {
        (App.Locale, App.Browse) = (locale, browse);
        LocalizationHelper.Manager.ChangeLanguage(DeviceLanguage.English);
    }

    [Theory]
    [InlineData("en-US", "terms", false)]
    [InlineData("de-DE", "terms", false)]
    [InlineData("de-DE", "terms ads", true)]
    [InlineData("ko-KR", "terms privacy ads", true)]
    public void The_game_waits_for_the_answers_of_the_country(string country, string boxes, bool mayChooseAds)
    {
        App.Locale = country;
        var asked = KzConsentHelper.BeginAsync();
        stage.Seconds(1);
        stage.Press(Key.Escape);
        stage.Seconds(1);
        // Escape doesn't get the player past the first question: the task still waits, and the
        // button stays disabled until the boxes are ticked.
        Assert.False(asked.IsCompleted);
        Assert.False(World.Find("btnStart")!.Get<Button>()!.Interactable);
        foreach (string box in boxes.Split(' ')) stage.Tap(box);
        stage.Tap("btnStart");
        stage.Until(asked);
        Assert.Equal((true, mayChooseAds), (Platform.IsTOSAgreed, Platform.IsTargetingAdsAgreed));
        // Once the answers are stored, a second call finishes at once and asks nothing.
        Assert.True(KzConsentHelper.BeginAsync().IsCompleted);
    }

    [Fact]
    public void Players_can_think_again_about_ads()
    {
        Platform.IsTargetingAdsAgreed = true;
        // The order matters: "btnStart" leaves the agreement as it is, while "ads" withdraws it
        // for good. Here, unlike in the first question, Escape closes the popup and the changed
        // box counts.
        foreach (string button in (string[])["btnStart", "ads"])
        {
            var asked = KzConsentHelper.ShowOptOutAdsSettingAsync();
            stage.Seconds(1);
            stage.Tap(button);
            if (button == "ads") stage.Press(Key.Escape);
            stage.Until(asked);
            Assert.Equal(button != "ads", Platform.IsTargetingAdsAgreed);
        }
    }

    [Theory]
    [InlineData("en-US", DeviceLanguage.English, "TOS.html", "en")]
    [InlineData("en-US", DeviceLanguage.Spanish, "TOS.html", "es")]
    [InlineData("en-US", DeviceLanguage.Vietnamese, "TOS.html", "en")]
    [InlineData("ko-KR", DeviceLanguage.English, "TOS_KR.html", "ko")]
    public void A_link_opens_the_countrys_page_in_the_players_language(string country, DeviceLanguage language, string page, string code)
    {
        App.Locale = country;
        LocalizationHelper.Manager.ChangeLanguage(language);
        string opened = "";
        App.Browse = address => opened = address;
        KzConsentHelper.BeginAsync().Forget();
        stage.Seconds(1);
        var question = World.Find("terms")!.All<Label>().First().Owner;
        // The tap lands on the link, a tenth of the label's width from its local origin; ToWorld
        // turns this point into the stage's coordinates.
        stage.Tap(Vector2.Transform(new(question.Width * 0.1f, 0), question.ToWorld));
        // Vietnamese has no page of its own and gets the English one, whereas Korea's page is
        // Korean even if the game is in English.
        Assert.Contains($"<html lang=\"{code}\"", File.ReadAllText(new Uri(opened).LocalPath));
        Assert.EndsWith($"/{page}", opened);
        // Following the link must not tick the box as well.
        Assert.False(World.Find("btnStart")!.Get<Button>()!.Interactable);
    }

    /// <summary>The game waits for whichever questions are open, and the cheat pad closes to show them.</summary>
    [Fact]
    public void Developers_see_the_questions_of_other_countries_and_languages()
    {
        Profile.SetUserLv(Profile.DeveloperBit);
        App.Locale = "ko-KR";
        var asked = KzConsentHelper.BeginAsync();
        stage.Seconds(1);
        CheatPadManager.OpenCheatPad("KzConsent");
        stage.Frames();
        World.Find("language")!.Get<DropDown>()!.Value = 3;
        Assert.Equal((DeviceLanguage.German, false), (LocalizationHelper.Manager.GetLanguage(), CheatPadManager.IsActive));
        CheatPadManager.OpenCheatPad();
        CheatPadManager.GetCheatInfos().Single(cheat => cheat.ButtonName == "ConsentWorld").Pressed();
        stage.Frames(2);
        // The new questions replace the open ones, so there is one popup and not two.
        Assert.Equal((1, false), (PopupManager.GetPopupStackCount(), CheatPadManager.IsActive));
        stage.Tap("terms");
        stage.Tap("btnStart");
        // The task began with the Korean questions, but the answers to those that replaced them
        // complete it.
        stage.Until(asked);
        Profile.SetUserLv(Profile.UsualUserLv);
    }

    [Fact]
    public void A_page_that_no_browser_takes_is_left_to_the_player()
    {
        Startup.Register();
        App.BrowseFailed("https://zephra.example/terms");
        Assert.Equal("https://zephra.example/terms", Keyboard.ReadClipboard());
        // The constructor has already called Startup.Register; calling it again must not lead to a
        // second message.
        Assert.Single(World.All<MessageBoxAnim>());
    }

    [Theory]
    [InlineData("GB", true), InlineData("BR", true), InlineData("gb", false), InlineData("CH", false), InlineData("", false)]
    [InlineData(null, true)]
    public void Some_countries_ask_whether_ads_may_be_chosen(string? country, bool isAsked)
    {
        // A null country falls back to this locale and so counts as Germany. The codes are
        // compared with their case, which is why "gb" is refused.
        App.Locale = "de-DE";
        Assert.Equal((isAsked, isAsked), (Platform.IsNeedTargetingAdsAgree(country), Platform.IsEU(country)));
    }
}
