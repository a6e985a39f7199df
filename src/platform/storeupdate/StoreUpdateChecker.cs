namespace Zephra;

/// <summary>
/// Whether the player should get a newer version, and how badly. The makers suggest some; only what can be had is offered.
/// </summary>
public static class StoreUpdateChecker
{
    /// <summary>The version that ran when an update was demanded.</summary>
    static readonly Kept<string> lastVersion = new("storeupdate_lastversion", "") { StaysHere = true };

    /// <summary>In seconds, where the configuration names no limit of its own.</summary>
    const float UsualLimit = 5;

    static readonly PerWorld<VersionSuggestion?> suggestion = new();
    static readonly PerWorld<Uri?> storePage = new();
    static readonly PerWorld<bool> isCompleted = new(), isDisabled = new();

    /// <summary>Told once it's known what is suggested, if anything is.</summary>
    public static event Action<VersionSuggestion?>? OnCheckCompleted;

    /// <summary>It isn't known yet whether there's an update.</summary>
    public static bool IsProgressing => !isCompleted.Value;

    /// <summary>The most urgent one.</summary>
    public static VersionSuggestion? VersionSuggestion { get => suggestion.Value; internal set => suggestion.Value = value; }
    public static VersionSuggestion? GetVersionSuggestion() => VersionSuggestion;

    /// <summary>Who knows which version is there to be had, which ones the makers want players to have, and which one this is.</summary>
    public static IStoreVersionGetter? StoreVersionGetter { get; set; } = new ReleaseVersionGetter();
    public static IVersionSuggestionsGetter? VersionSuggestionsGetter { get; set; } = new RemoteSuggestionsGetter();
    public static IStoreVersionGetter LocalVersionGetter { get; set; } = new LocalVersionGetter();

    /// <summary>Where the newest version can be had, if that isn't a store.</summary>
    internal static Uri? StorePage { get => storePage.Value; set => storePage.Value = value; }

    /// <summary>
    /// At the program's start. Where nobody can tell in time, it isn't known in this run. A player who has started without a network hears
    /// of an update as soon as there's one.
    /// </summary>
    public static async Task InitializeAsync()
    {
        if (Configuration.Get("storeupdatechecker_autoinit", true)) await Guard.Try(Check, "the look for a newer version");
    }

    /// <summary>At once where it's known already.</summary>
    public static void AddCallback(Action<VersionSuggestion?> callback)
    {
        if (IsProgressing) OnCheckCompleted += callback;
        else callback(VersionSuggestion);
    }

    static async Task Check()
    {
        if (StoreVersionGetter == null || VersionSuggestionsGetter == null)
        {
            Debugger.Warning("Nobody tells of newer versions");
            isCompleted.Value = true;
            return;
        }
        await After.Until(static () => SystemNetwork.IsAvailable);
        float limit = Configuration.Get("StoreupdateTimeoutSeconds", -1f);
        using var end = new CancellationTokenSource();
        var (local, store, suggestions) = (LocalVersionGetter.Get(end.Token), StoreVersionGetter.Get(end.Token),
            VersionSuggestionsGetter.Get(end.Token));
        if (!await Task.WhenAll(local, store, suggestions).InTime(limit > 0 ? limit : UsualLimit))
        {
            end.Cancel();
            Debugger.Verbose("StoreUpdateChecker Exception: timeout");
            return;
        }
        VersionSuggestion = Choose(await suggestions, await local, Profile.IsEnableCheat ? null : await store);
        Debugger.Verbose($"StoreUpdateChecker.Initialize After: VersionSuggestion: {VersionSuggestion}");
        isCompleted.Value = true;
        OnCheckCompleted.Call(VersionSuggestion);
        SendLog(await local, await store);
    }

    /// <summary>The most urgent version that is newer than the local one and not newer than what the store has, if that matters.</summary>
    internal static VersionSuggestion? Choose(IEnumerable<VersionSuggestion> suggestions, QarthVersion local, QarthVersion? store) =>
        suggestions.Where(suggested => suggested.TargetVersion > local && (store == null || suggested.TargetVersion <= store))
            .OrderByDescending(suggested => suggested.UpdatePriority).ThenByDescending(suggested => suggested.TargetVersion)
            .FirstOrDefault();

    static void SendLog(QarthVersion local, QarthVersion store)
    {
        var chosen = VersionSuggestion ?? new(null, 0, 0, null);
        AnalyticsHelper.LogEvent("storeupdate_custom", $"isNeeded : {IsNeedUpdate()}", "isTimeOut : False", $"localVer : {local}",
            $"storeVer : {store}",
            $"suggestVer : {chosen.TargetVersion}", $"suggestPriority : {chosen.UpdatePriority}", $"suggestMsg : {chosen.message}");
        if (lastVersion.Value is { Length: > 0 } last)
            AnalyticsHelper.LogEvent("storeupdate_didupdated", last != App.Version, App.Version);
        lastVersion.Value = chosen.UpdatePriority == UpdatePriority.MustImmediately ? App.Version : "";
    }

    public static bool IsNeedUpdate() => !IsProgressing && VersionSuggestion != null && !isDisabled.Value;

    /// <summary>The same, after waiting at most so many seconds until it's known.</summary>
    public static async Task<bool> IsNeedUpdateAsync(double timeOutSeconds)
    {
        await After.Until(static () => !IsProgressing).InTime(timeOutSeconds);
        return IsNeedUpdate();
    }

    /// <summary>The same for whoever would rather be told: the answer comes within five seconds.</summary>
    public static async Task<bool> IsStoreUpdated(Action<bool>? callback)
    {
        bool isNeeded = await IsNeedUpdateAsync(5);
        callback?.Invoke(isNeeded);
        return isNeeded;
    }

    /// <summary>For whoever then tells the player. It counts once in a run: later there's no update, whatever it said.</summary>
    public static bool IsNeedUpdateOnce()
    {
        bool isNeeded = IsNeedUpdate();
        DisableStoreUpdate();
        return isNeeded;
    }

    /// <summary>The player hears of no update in this run.</summary>
    public static void DisableStoreUpdate() => isDisabled.Value = true;

    /// <summary>Ends when the player has had enough of it, and never when he can't play on without an update.</summary>
    public static Task Offer() => IsNeedUpdateOnce() ? StoreUpdatePopup.Open() : Task.CompletedTask;
}
