namespace Zephra;

/// <summary>The help pages, in the player's browser. With them goes what the makers must know to help.</summary>
public static class Help
{
    sealed record Visit(IReadOnlyDictionary<string, string> metaData) : JsonCall<Welcome>("help", "/visit")
    {
        // The player's data have no place in a log.
        public override string ToString() => nameof(Visit);
    }

    sealed record Welcome(string? visit);

    static readonly PerPlayer<Dictionary<string, string>> customMetaData = new(static () => []);

    /// <summary>The first value of each key stays.</summary>
    public static void SetCustomMetaData(string metaKey, string? metaValue) => customMetaData.Value.TryAdd(metaKey, metaValue ?? "");

    public static void ShowHelp() => ShowHelpAsync().Forget();

    /// <summary>The same pages, where the player writes to the makers.</summary>
    public static void ShowContact() => ShowHelpAsync("#contact").Forget();

    /// <summary>Without the service, the pages are those that the game brings along.</summary>
    internal static async Task ShowHelpAsync(string place = "")
    {
        var metaData = new Dictionary<string, string> { ["vid"] = Profile.VID,
            ["agreed_ad_targeting_time"] = Platform.GetTargetingAdsAgreedTime() };
        foreach (var (key, value) in customMetaData.Value) metaData[key] = value;
        var welcome = await Server.Ask(new Visit(metaData));
        Platform.Browse("helpshift", welcome.Value?.visit is { } visit
            && await Server.Address(ConfigManager.Get("help", "url", "")) is { } address
            ? $"{address}/faq?visit={Uri.EscapeDataString(visit)}&ui_locales={LocalizationHelper.LanguageCode}{place}"
            : Resources.PageAddress("FAQ", LocalizationHelper.LanguageCode));
    }
}
