namespace Zephra;

/// <summary>Who asks the players, and where they read what they agree to: in the web, or on a page that the game brings along.</summary>
public sealed record KzConsentSetting(string companyDisplayName = "", string termsOfServiceURL = "", string privacyPolicyURL = "",
    string advertisingPartnersURL = "", string emailAddressForCRM = "", string termsOfServiceKRURL = "", string privacyPolicyKRURL = "")
{
    static readonly Lazy<KzConsentSetting> setting = new(static () =>
    {
        var read = Json.Compact.ReadResource("kzconsent.configuration.json", new KzConsentSetting());
        Debugger.Assert(read.DidFillEverything, "KzConsent : Fill everything!");
        return read;
    });

    public static KzConsentSetting Setting => setting.Value;

    public bool DidFillEverything => Array.TrueForAll([companyDisplayName, termsOfServiceURL, privacyPolicyURL, advertisingPartnersURL,
        emailAddressForCRM, termsOfServiceKRURL, privacyPolicyKRURL], static text => text != "");

    /// <summary>By what links call it.</summary>
    public string? FindAddress(string page) => page switch
    {
        "TOS" => termsOfServiceURL,
        "PrivacyPolicy" => privacyPolicyURL,
        "Ads" => advertisingPartnersURL,
        "TOS_KR" => termsOfServiceKRURL,
        "PrivacyPolicy_KR" => privacyPolicyKRURL,
        _ => null,
    };
}
