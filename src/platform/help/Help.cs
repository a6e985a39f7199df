namespace Zephra;

/// <summary>Opens the help pages in the player's browser, and passes on the data that the studio's support needs.</summary>
public static class Help
{
    sealed record Visit(IReadOnlyDictionary<string, string> metaData) : JsonCall<Welcome>("help", "/visit")
    {
        // The player's data must not get into the log.
        public override string ToString() => nameof(Visit);
    }

    sealed record Welcome(string? visit);

    static readonly PerPlayer<Dictionary<string, string>> customMetaData = new(() => []);

    /// <summary>Adds data for the studio's support. If a key is set again, the first value stays.</summary>
    public static void SetCustomMetaData(string metaKey, string? metaValue) => customMetaData.Value.TryAdd(metaKey, metaValue ?? "");

    public static void ShowHelp() => ShowHelpAsync().Forget();

    /// <summary>Opens the help pages at the form for a message to the studio.</summary>
    public static void ShowContact() => ShowHelpAsync("#contact").Forget();

    /// <summary>Opens the help pages of the service. If the service can't be reached, opens the pages that the game ships.</summary>
    internal static async Task ShowHelpAsync(string place = "")
    {
        var metaData = new Dictionary<string, string> { ["vid"] = Profile.VID,
            ["agreed_ad_targeting_time"] = Platform.GetTargetingAdsAgreedTime() };
        foreach (var (key, value) in customMetaData.Value) metaData[key] = value;
        Answer<Welcome> welcome;
        using (ScreenLock.Lock(true)) welcome = await Server.Ask(new Visit(metaData));
        Platform.Browse("helpshift", welcome.Value?.visit is { } visit
            && await Server.Address(ConfigManager.Get("help", "url", "")) is { } address
            ? $"{address}/faq?visit={Uri.EscapeDataString(visit)}&ui_locales={LocalizationHelper.LanguageCode}{place}"
            : Resources.PageAddress("FAQ", LocalizationHelper.LanguageCode));
    }
}
