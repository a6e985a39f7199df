namespace Zephra;

/// <summary>
/// Checks whether the player should get a newer version, and how urgently. The studio suggests versions; only those that can be had are
/// offered.
/// </summary>
public static class StoreUpdateChecker
{
    /// <summary>The version that was running when an update was required.</summary>
    static readonly Kept<string> lastVersion = new("storeupdate_lastversion", "") { StaysHere = true };

    /// <summary>How many seconds the check may take, if the configuration has no limit of its own.</summary>
    const float UsualLimit = 5;

    static readonly PerRun<VersionSuggestion?> suggestion = new();
    static readonly PerRun<Uri?> storePage = new();
    static readonly PerRun<bool> isCompleted = new(), isDisabled = new();

    /// <summary>Raised when the check is over, with the suggested version, if any.</summary>
    public static event Action<VersionSuggestion?>? OnCheckCompleted;

    /// <summary>Whether the check is still under way.</summary>
    public static bool IsProgressing => !isCompleted.Value;

    /// <summary>The most urgent suggestion.</summary>
    public static VersionSuggestion? VersionSuggestion { get => suggestion.Value; internal set => suggestion.Value = value; }
    public static VersionSuggestion? GetVersionSuggestion() => VersionSuggestion;

    /// <summary>The sources for the version in the store, for the studio's suggestions, and for the version that is running.</summary>
    public static IStoreVersionGetter? StoreVersionGetter { get; set; } = new ReleaseVersionGetter();
    public static IVersionSuggestionsGetter? VersionSuggestionsGetter { get; set; } = new RemoteSuggestionsGetter();
    public static IStoreVersionGetter LocalVersionGetter { get; set; } = new LocalVersionGetter();

    /// <summary>The page with the newest version, if it isn't sold in a store.</summary>
    internal static Uri? StorePage { get => storePage.Value; set => storePage.Value = value; }

    /// <summary>
    /// Called at the program's start. If the check takes too long, its result counts as unknown in this run. If there was no network at the
    /// start, the check is made as soon as there's one.
    /// </summary>
    public static async Task InitializeAsync()
    {
        if (Configuration.Get("storeupdatechecker_autoinit", true)) await Guard.Try(Check, "the look for a newer version");
    }

    /// <summary>Calls back at once if the check is over already.</summary>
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

    /// <summary>
    /// The most urgent suggestion that is newer than the local version and, if that matters, not newer than the one in the store.
    /// </summary>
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

    /// <summary>Waits at most this number of seconds for the check, and returns whether there's an update.</summary>
    public static async Task<bool> IsNeedUpdateAsync(double timeOutSeconds)
    {
        await After.Until(static () => !IsProgressing).InTime(timeOutSeconds);
        return IsNeedUpdate();
    }

    /// <summary>Waits at most five seconds for the check, and also calls back with the result.</summary>
    public static async Task<bool> IsStoreUpdated(Action<bool>? callback)
    {
        bool isNeeded = await IsNeedUpdateAsync(5);
        callback?.Invoke(isNeeded);
        return isNeeded;
    }

    /// <summary>Whether to tell the player of an update. Only the first call of a run can return true.</summary>
    public static bool IsNeedUpdateOnce()
    {
        bool isNeeded = IsNeedUpdate();
        DisableStoreUpdate();
        return isNeeded;
    }

    /// <summary>Lets no update be offered any more in this run.</summary>
    public static void DisableStoreUpdate() => isDisabled.Value = true;

    /// <summary>
    /// Offers an update if there's one. Completes when the player has closed the popup, and never if he can't play on without an update.
    /// </summary>
    public static Task Offer() => IsNeedUpdateOnce() ? StoreUpdatePopup.Open() : Task.CompletedTask;
}
