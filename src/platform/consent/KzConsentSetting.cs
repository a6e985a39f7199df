namespace Zephra;

/// <summary>
/// The company that asks for consents, and the addresses of its legal pages: on the web, or among the pages that the game ships.
/// </summary>
public sealed record KzConsentSetting(string companyDisplayName = "", string termsOfServiceURL = "", string privacyPolicyURL = "",
    string advertisingPartnersURL = "", string emailAddressForCRM = "", string termsOfServiceKRURL = "", string privacyPolicyKRURL = "")
{
    static readonly Lazy<KzConsentSetting> setting = new(() =>
    {
        var read = Json.Compact.ReadResource("kzconsent.configuration.json", new KzConsentSetting());
        Debugger.Assert(read.DidFillEverything, "KzConsent : Fill everything!");
        return read;
    });

    public static KzConsentSetting Setting => setting.Value;

    public bool DidFillEverything => Array.TrueForAll([companyDisplayName, termsOfServiceURL, privacyPolicyURL, advertisingPartnersURL,
        emailAddressForCRM, termsOfServiceKRURL, privacyPolicyKRURL], text => text != "");

    /// <summary>Returns the address of the legal page that a link in a text names, or null if there's no such page.</summary>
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
