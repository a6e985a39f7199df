/*
 * Shows flying rubies, the first consent screen, gifts from the service and the consent popups.
 * Most entries simply open a popup; Message does so for gifts, after filling the wallet. The two
 * longer entries build their screen by hand and change shared state, such as the wallet or the
 * locale, along the way.
 */
namespace Zephra;

/// <summary>Gallery screens of rubies, gifts and consents.</summary>
static class ServiceScreens
{
    public static readonly GalleryScreen[] All =
    [
        new("coins-fly", stage =>
        {
            var screen = Canvas.Screen("screen", 1);
            var bar = new CoinBar(screen.Counter("icon_ruby", 436, 28, tapped: _ => { }));
            screen.SetParent(null);
            Wallet.LoadFromJson("""["coin", 1250]""");
            bar.DrawCoinWithEffect(new(0, -1)).Forget();
            // Stops while the effect is still running, as a longer wait would show just the final
            // count.
            stage.Seconds(0.85);
        }),
        new("consent", stage =>
        {
            // The loading screen asks for consent as long as the terms are not agreed to, so this
            // comes before it is built.
            Platform.IsTOSAgreed = false;
            // The locale is shared by the whole app, so it is kept here and put back at the end
            // for the screens that follow.
            string home = App.Locale;
            App.Locale = "en-GB";
            LoadingHandler.Build().SetParent(null);
            stage.Seconds(1);
            stage.Tap("terms");
            stage.Seconds(0.5);
            App.Locale = home;
        }),
        GalleryScreen.Popup("gift", () => Message("thunder", "5", "Sorry for last night’s storm!\nThis helps you to catch up.")),
        GalleryScreen.Popup("gift-pass", () => Message("premiumpassbundle", "120", "Fly high!")),
        GalleryScreen.Popup("gift-message",
            () => Message("", "", "<b>No tags</b> here. " + string.Concat(Enumerable.Repeat("The wind will rest tonight. ", 6)))),
        GalleryScreen.Popup("consent-korea", () => ConsentPopup.Open(ConsentPopup.WindowType.ConsentKR)),
        GalleryScreen.Popup("consent-world", () => ConsentPopup.Open(ConsentPopup.WindowType.ConsentWorld)),
        GalleryScreen.Popup("ad-settings", () => ConsentPopup.Open(ConsentPopup.WindowType.TargetingAds)),
    ];

    /// <summary>
    /// An empty item and amount give a message without a gift. The amount is passed as text.
    /// </summary>
    static Task Message(string item, string amount, string text)
    {
        Wallet.LoadFromJson("""["coin", 1250]""");
        return ControlCenterPushPopup.Open(new("1", "", text, "", item, amount));
    }
}
