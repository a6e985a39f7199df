using System.Globalization;

namespace Zephra;

/// <summary>What the player has agreed to.</summary>
public static partial class Platform
{
    public enum CONSENT { TOS_Agreed, Targeting_Ads_Agreed }

    /// <summary>By consent.</summary>
    static readonly Kept<bool>[] isAgreed =
        [.. Enum.GetNames<CONSENT>().Select(static name => new Kept<bool>(name) { StaysHere = true })];

    /// <summary>Where older versions kept the agreement to the terms.</summary>
    internal static readonly string[] earlierTerms = ["GDPR_Agreed", "Kz_TermsAgree"];

    static readonly Kept<string> adsAgreedTime = new("targeting_ads_agreed_time", "") { StaysHere = true };

    /// <summary>
    /// Countries where players are asked whether ads may be chosen for them, and nothing is reported before they've agreed to the terms.
    /// </summary>
    static readonly HashSet<string> consentRegion =
        [.. "BE FR IT LU NL DE DK IE GB GR PT ES AT FI SE HU CY CZ EE LV LT MT PL SK SI BG RO HR BR".Split(' ')];

    /// <summary>Told with every answer and, so that nobody has to look, once at every start.</summary>
    public static event Action<CONSENT, bool>? OnChangeConsentAgree;

    public static bool IsTOSAgreed
    {
        get
        {
            var agreed = isAgreed[(int)CONSENT.TOS_Agreed];
            if (!agreed.Value && Array.Exists(earlierTerms, static key => Preferences.GetInt(key) == 1)) agreed.Value = true;
            return agreed.Value;
        }
        set => SetConsentAgree(CONSENT.TOS_Agreed, value);
    }

    public static bool IsTargetingAdsAgreed
    {
        get => GetConsentAgree(CONSENT.Targeting_Ads_Agreed);
        set => SetConsentAgree(CONSENT.Targeting_Ads_Agreed, value);
    }

    public static bool GetConsentAgree(CONSENT type) => isAgreed[(int)type].Value;

    public static void SetConsentAgree(CONSENT type, bool isAgree)
    {
        if (type == CONSENT.Targeting_Ads_Agreed && isAgree != IsTargetingAdsAgreed)
            adsAgreedTime.Value = isAgree ? Clock.Now.ToString(CultureInfo.InvariantCulture) : "";
        isAgreed[(int)type].Value = isAgree;
        InvokeOnChangeConsentAgree(type, isAgree);
    }

    /// <summary>Of a country by its code, such as "DE"; the player's own where none is given.</summary>
    public static bool IsNeedTargetingAdsAgree(string? country = null) =>
        consentRegion.Contains(country ?? NativeInterface.GetCurrentLocaleID());

    /// <summary>Another name for the same question.</summary>
    public static bool IsEU(string? country = null) => IsNeedTargetingAdsAgree(country);

    /// <summary>Korea asks its players for more than other countries do.</summary>
    public static bool IsInKorea => NativeInterface.GetCurrentLocaleID() == "KR";

    /// <summary>The player was asked whether ads may be chosen for him: his answer counts, and he can think again.</summary>
    public static bool IsAskedAboutAds => IsNeedTargetingAdsAgree() || IsInKorea;

    /// <summary>Whether anything about the player may leave the game.</summary>
    public static bool IsReportAllowed => IsTOSAgreed || !IsNeedTargetingAdsAgree();

    /// <summary>Whether advertisers may choose for him what he sees.</summary>
    public static bool IsTargetingAllowed => IsTargetingAdsAgreed || !IsAskedAboutAds;

    /// <summary>Since when ads may be chosen for the player, in his own time; empty while they may not.</summary>
    public static string GetTargetingAdsAgreedTime() => adsAgreedTime.Value;

    public static void InvokeOnChangeConsentAgree(CONSENT type, bool isAgree)
    {
        Debugger.Info($"{type}: {isAgree}");
        OnChangeConsentAgree.Call(type, isAgree);
    }

    /// <summary>The same, with a frame between listeners that take long.</summary>
    public static Task InvokeOnChangeConsentAgreeAsync(CONSENT type, bool isAgree, Action<float>? progress = null)
    {
        List<Delegate> calls = [];
        foreach (var listener in Delegate.EnumerateInvocationList(OnChangeConsentAgree)) calls.Add(() => listener(type, isAgree));
        return AsyncUtility.RunActions($"{type}: {isAgree}", calls, progress);
    }

    static async Task InitConsentAsync(Action<float> progress)
    {
        await InvokeOnChangeConsentAgreeAsync(CONSENT.TOS_Agreed, IsTOSAgreed, part => progress(part / 2));
        if (IsNeedTargetingAdsAgree())
            await InvokeOnChangeConsentAgreeAsync(CONSENT.Targeting_Ads_Agreed, IsTargetingAdsAgreed, part => progress((1 + part) / 2));
    }
}
