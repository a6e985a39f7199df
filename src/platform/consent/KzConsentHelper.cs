namespace Zephra;

/// Asks players what the law wants them to be asked.
public static class KzConsentHelper
{
    /// Before the first game; who has agreed to the terms isn't asked again.
    public static async Task BeginAsync()
    {
        if (!Platform.IsTOSAgreed) await PopupManager.ShowAsync(nameof(ConsentPopup), Questions());
    }

    /// Lets players think again.
    public static Task ShowOptOutAdsSettingAsync() => PopupManager.ShowAsync(nameof(ConsentPopup), ConsentPopup.WindowType.TargetingAds);

    static ConsentPopup.WindowType Questions() =>
        NativeInterface.GetCurrentLocaleID() == "KR" ? ConsentPopup.WindowType.ConsentKR
        : Platform.IsNeedTargetingAdsAgree ? ConsentPopup.WindowType.ConsentEU
        : ConsentPopup.WindowType.ConsentWorld;
}
