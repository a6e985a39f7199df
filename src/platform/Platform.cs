namespace Zephra;

/// What the player has agreed to.
public static class Platform
{
    /// By these names they're kept as "yes" or "no".
    public enum CONSENT { TOS_Agreed, Targeting_Ads_Agreed }

    /// Countries where players are asked whether ads may be chosen for them, and nothing is reported before they've agreed to the terms.
    static readonly HashSet<string> consentRegion =
        [.. "BE FR IT LU NL DE DK IE GB GR PT ES AT FI SE HU CY CZ EE LV LT MT PL SK SI BG RO HR BR".Split(' ')];

    public static bool IsTOSAgreed
    {
        get => GetConsentAgree(CONSENT.TOS_Agreed);
        set => SetConsentAgree(CONSENT.TOS_Agreed, value);
    }

    public static bool IsTargetingAdsAgreed
    {
        get => GetConsentAgree(CONSENT.Targeting_Ads_Agreed);
        set => SetConsentAgree(CONSENT.Targeting_Ads_Agreed, value);
    }

    public static bool IsNeedTargetingAdsAgree => consentRegion.Contains(NativeInterface.GetCurrentLocaleID());

    /// Whether anything about the player may leave the game.
    public static bool IsReportAllowed => IsTOSAgreed || !IsNeedTargetingAdsAgree;

    static bool GetConsentAgree(CONSENT type) => Preferences.GetText($"{type}") == "yes";

    static void SetConsentAgree(CONSENT type, bool isAgree)
    {
        PrefsHelper.SetText($"{type}", isAgree ? "yes" : "no");
        AnalyticsHelper.LogEvent($"{type}", isAgree ? 1 : 0);
    }
}
