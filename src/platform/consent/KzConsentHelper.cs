namespace Zephra;

/// <summary>Asks players for the consents that the law requires.</summary>
public static class KzConsentHelper
{
    /// <summary>Asks for the consents, unless the player has agreed to the terms already.</summary>
    public static async Task BeginAsync()
    {
        if (!Platform.IsTOSAgreed) await ConsentPopup.Open(Questions());
    }

    public static void Begin(Action? callback) => BeginAsync().Then(callback).Forget();

    /// <summary>
    /// Asks for the permission to track the player across programs, on systems that require it. Desktops don't, so this does nothing.
    /// </summary>
    public static Task BeginATTAsync()
    {
        Debugger.Info("ATT.BeginATT::Could not use ATT");
        return Task.CompletedTask;
    }

    public static void BeginATT(Action? callback) => BeginATTAsync().Then(callback).Forget();

    public static async Task BeginAllAsync()
    {
        await BeginAsync();
        await BeginATTAsync();
    }

    /// <summary>Lets the player change their answer about personal ads.</summary>
    public static Task ShowOptOutAdsSettingAsync() => ConsentPopup.Open(ConsentPopup.WindowType.TargetingAds);
    public static void ShowOptOutAdsSetting(Action? callback) => ShowOptOutAdsSettingAsync().Then(callback).Forget();

    static ConsentPopup.WindowType Questions() =>
        Platform.IsInKorea ? ConsentPopup.WindowType.ConsentKR
        : Platform.IsNeedTargetingAdsAgree() ? ConsentPopup.WindowType.ConsentEU
        : ConsentPopup.WindowType.ConsentWorld;
}
