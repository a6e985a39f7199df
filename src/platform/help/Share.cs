namespace KzCommon;

/// <summary>Opens the studio's support pages in the browser, if this build of the game has a support site.</summary>
public static class Share
{
    static readonly string site = Configuration.Get("supportSite", "");

    static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static void SendFeedback() => Open("support", $"/faq/?vid={Profile.VID}&appid={PlatformContext.AppID}" +
        $"&app_version={App.Version}&os={Platform}&pubid={GetPubId(PlatformContext.ConfigurationTable.bundle)}");

    public static void ShowPrivacyPolicyNotice() => Open("privacypolicynotice", $"/faq/terms_private?os={Platform}");

    /// <summary>Returns the publisher's part of a program id such as "com.publisher.game".</summary>
    static string GetPubId(string bundleIdentifier) => bundleIdentifier.Split('.') switch
    {
        ["com", var publisher, ..] => publisher,
        ["kr", _, var publisher, ..] => publisher,
        _ => "",
    };

    static void Open(string name, string page)
    {
        if (site != "") Zephra.Platform.Browse(name, site + page);
    }
}
