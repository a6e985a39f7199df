namespace Zephra;

/// The counts that tell how far players come, what they pay and what they watch.
public static class ActionEventManager
{
    sealed record Config(string key, int cv30BoundaryValue);

    static readonly Dictionary<string, ActionEvent> all = new ActionEvent[]
    {
        new("AEO_LEVEL", 30),
        new("AEO_CONT", 1),
        new("AEO_GETC", 500), // cents
        new("AEO_USEC", 250), // cents
        new("AEO_INADS", 6),
        new("AEO_RVADS", 4),
        new("AEO_PTIME", 40), // minutes
        new("AEO_PURCHASE", 99), // cents
        new("AEO_SESS", 10), // on one day
        new("AEO_SKAN", [.. Enumerable.Range(1, PlayTime.HighestStep)]) { ReportsChanges = false, OnlyInYouth = true },
    }.ToDictionary(count => count.Key);

    public static void AddValue(string key, int amount) => SetValue(key, all[key].Value + amount);

    /// Ignored where it isn't more than before.
    public static void SetValue(string key, int value) => all[key].SetValue(value);

    /// Dollars, summed up and counted in cents.
    public static void AddPrice(string key, float price)
    {
        const float rounding = 0.01f;
        float total = Preferences.GetFloat($"{key}_TotalPrice") + price;
        PrefsHelper.SetFloat($"{key}_TotalPrice", total);
        SetValue(key, (int)(total * 100 + rounding));
    }

    /// With every start. Who can't be reached has said it before.
    public static void Initialize() => Fetch().Forget();

    static async Task Fetch()
    {
        const string key = "ActionEventConfigDataSet";
        if (await RemoteConfig.Get(key) is { } fetched) PrefsHelper.SetText(key, fetched);
        if (Preferences.GetText(key) is not "" and var known) Configure(known);
    }

    /// What the makers have set from afar: [{"key": "AEO_LEVEL_CV30", "cv30BoundaryValue": 5}]
    internal static void Configure(string json)
    {
        if (!Json.Compact.TryRead(json, out Config[]? configs, out string error))
        {
            Debugger.Warning($"ActionEventConfigDataSet: {error}");
            return;
        }
        foreach (var config in configs)
            if (all.TryGetValue(config.key?.Replace("_CV30", "") ?? "", out var count)) count.Boundary = config.cv30BoundaryValue;
    }
}
