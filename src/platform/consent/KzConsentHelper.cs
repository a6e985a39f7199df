namespace Zephra;

/// Asks players what the law wants them to be asked.
public static class KzConsentHelper
{
    /// Asks before the first game. A player who has agreed to the terms isn't asked again.
    public static async Task BeginAsync()
    {
        if (!Platform.IsTOSAgreed) await ConsentPopup.Open(Questions());
    }

    /// For developers: the questions that players in other countries are asked.
    public static void AddCheats() => CheatPadManager.AddCheatButtons("Consents",
        [.. Enum.GetValues<ConsentPopup.WindowType>()
            .Select(static type => ($"{type}", (Action)(() => ConsentPopup.Open(type).Forget())))]);

    /// Lets players change their mind about personal advertisements.
    public static Task ShowOptOutAdsSettingAsync() => ConsentPopup.Open(ConsentPopup.WindowType.TargetingAds);

    static ConsentPopup.WindowType Questions() =>
        NativeInterface.GetCurrentLocaleID() == "KR" ? ConsentPopup.WindowType.ConsentKR
        : Platform.IsNeedTargetingAdsAgree ? ConsentPopup.WindowType.ConsentEU
        : ConsentPopup.WindowType.ConsentWorld;
}
