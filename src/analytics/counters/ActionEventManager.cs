namespace Zephra;

/// <summary>The counters that tell analysts how far players get, what they pay and how much they play.</summary>
public static class ActionEventManager
{
    const string YoungEnding = "_CV30";

    static readonly Dictionary<string, ActionEvent> all = [];

    /// <summary>
    /// The id of the currency. Two counters add up its value in cents: one for what the player gets, one for what the player spends.
    /// </summary>
    public static string CoinInventoryId { get; private set; } = "coin";
    public static void SetCoinInventoryId(string id) => CoinInventoryId = id;

    static ActionEventManager()
    {
        foreach (var counter in (ActionEvent[])
        [
            new("AEO_LEVEL", 30),
            new("AEO_CONT", 1),
            new("AEO_GETC", 500), // cents
            new("AEO_USEC", 250), // cents
            new("AEO_INADS", 6),
            new("AEO_RVADS", 4),
            new("AEO_PTIME", 40), // minutes
            new("AEO_PURCHASE", 99), // cents
            new("AEO_SESS", 10), // on one day
        ])
        {
            SetActionEvent(counter);
            SetActionEvent(YoungEvent(counter));
        }
        int[] steps = [.. Enumerable.Range(1, PlayTime.MaxStep)];
        // The time played on the first day: PlayTime defines the steps.
        SetActionEvent(new("AEO_SKAN", steps) { ReportsChanges = false, Type = ActionEventType.INST });
    }

    /// <summary>Creates a counter that logs when another counter passes its first threshold within a day after the installation.</summary>
    static ActionEvent YoungEvent(ActionEvent counter)
    {
        var young = new ActionEvent(counter.Key + YoungEnding) { ReportsChanges = false, Type = ActionEventType.INST };
        counter.OnChangeValue += (_, value) =>
        {
            if (!young.IsTimeout && value >= (young.Config?.cv30BoundaryValue ?? counter.FirstThreshold)) young.SetValue(1);
        };
        return young;
    }

    public static void SetActionEvent(ActionEvent counter)
    {
        all.Add(counter.Key, counter);
        if (counter.Type == ActionEventType.DAILY) PeriodicTimer.Add(TimeSpan.FromDays(1), counter.Reset);
    }

    public static ActionEvent? GetActionEvent(string? key)
    {
        if (all.TryGetValue(key ?? "", out var counter)) return counter;
        Debugger.Error($"not contains ActionEvent Key : {key}");
        return null;
    }

    public static void AddValue(string key, int amount)
    {
        if (GetActionEvent(key) is { } counter) counter.SetValue(counter.Value + amount);
    }

    /// <summary>Sets the counter if the value is higher than the current one.</summary>
    public static void SetValue(string key, int value) => GetActionEvent(key)?.SetValue(value);

    /// <summary>Adds a price in dollars to a counter of cents.</summary>
    public static void AddPrice(string key, float price)
    {
        const float rounding = 0.01f;
        var total = new Kept<float>($"{key}_TotalPrice") { StaysHere = true };
        total.Value += price;
        SetValue(key, (int)(total.Value * 100 + rounding));
    }

    /// <summary>Called at every start.</summary>
    public static void Initialize()
    {
        PeriodicTimer.Start().Forget();
        SetActionEventConfigHelper(new FirebaseActionEventConfigHelper());
    }

    /// <summary>Sets the source of the counters' remote config.</summary>
    public static void SetActionEventConfigHelper(ActionEventConfigHelper source)
    {
        source.OnFetchComplete += source =>
        {
            foreach (var config in source.Configs) GetActionEvent(config.key)?.Config = config;
        };
        source.Init();
    }
}
