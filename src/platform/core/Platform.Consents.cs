namespace Zephra;

/// <summary>The player's consents.</summary>
public static partial class Platform
{
    public enum CONSENT { TOS_Agreed, Targeting_Ads_Agreed }

    /// <summary>The player's answers, indexed by <see cref="CONSENT"/>.</summary>
    static readonly Kept<bool>[] isAgreed = [.. Enum.GetNames<CONSENT>().Select(name => new Kept<bool>(name) { StaysHere = true })];

    /// <summary>The keys under which older versions stored the agreement to the terms.</summary>
    internal static readonly string[] earlierTerms = ["GDPR_Agreed", "Kz_TermsAgree"];

    static readonly Kept<string> adsAgreedTime = new("targeting_ads_agreed_time", "") { StaysHere = true };

    /// <summary>
    /// The countries of the EU, the United Kingdom and Brazil. Their laws require the player's consent to personal ads, and to the terms
    /// before any data is reported.
    /// </summary>
    static readonly HashSet<string> consentRegion =
        [.. "BE FR IT LU NL DE DK IE GB GR PT ES AT FI SE HU CY CZ EE LV LT MT PL SK SI BG RO HR BR".Split(' ')];

    /// <summary>Raised when the player answers, and at every start with the stored answers.</summary>
    public static event Action<CONSENT, bool>? OnChangeConsentAgree;

    public static bool IsTOSAgreed
    {
        get
        {
            var agreed = isAgreed[(int)CONSENT.TOS_Agreed];
            if (!agreed.Value && Array.Exists(earlierTerms, key => Preferences.GetInt(key) == 1)) agreed.Value = true;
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
            adsAgreedTime.Value = isAgree ? $"{Clock.Now}" : "";
        isAgreed[(int)type].Value = isAgree;
        InvokeOnChangeConsentAgree(type, isAgree);
    }

    /// <summary>
    /// Whether players in a country must be asked before they're shown personal ads. The country is a code such as "DE"; null means the
    /// player's own country.
    /// </summary>
    public static bool IsNeedTargetingAdsAgree(string? country = null) =>
        consentRegion.Contains(country ?? NativeInterface.GetCurrentLocaleID());

    /// <summary>The same as <see cref="IsNeedTargetingAdsAgree"/>.</summary>
    public static bool IsEU(string? country = null) => IsNeedTargetingAdsAgree(country);

    /// <summary>Whether the player is in Korea, where more consents are needed than elsewhere.</summary>
    public static bool IsInKorea => NativeInterface.GetCurrentLocaleID() == "KR";

    /// <summary>Whether the player was asked about personal ads. If so, the answer counts, and can be changed in the settings.</summary>
    public static bool IsAskedAboutAds => IsNeedTargetingAdsAgree() || IsInKorea;

    /// <summary>Whether data about the player may be sent to outside services.</summary>
    public static bool IsReportAllowed => IsTOSAgreed || !IsNeedTargetingAdsAgree();

    /// <summary>Whether the player may be shown personal ads.</summary>
    public static bool IsTargetingAllowed => IsTargetingAdsAgreed || !IsAskedAboutAds;

    /// <summary>Returns the local time at which the player agreed to personal ads. Empty if the player hasn't.</summary>
    public static string GetTargetingAdsAgreedTime() => adsAgreedTime.Value;

    public static void InvokeOnChangeConsentAgree(CONSENT type, bool isAgree)
    {
        Debugger.Info($"{type}: {isAgree}");
        OnChangeConsentAgree.Call(type, isAgree);
    }

    /// <summary>Raises <see cref="OnChangeConsentAgree"/> listener by listener, so that frames can be drawn in between.</summary>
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
