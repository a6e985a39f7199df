namespace Zephra;

/// <summary>
/// Checks whether the studio suggests a newer version to the player, and how urgently. Only developers are offered versions that aren't
/// published yet.
/// </summary>
public static class StoreUpdateChecker
{
    /// <summary>The time limit of the check, if the configuration has none.</summary>
    const float DefaultTimeoutSeconds = 5;

    /// <summary>The version that was running when an update was last required. Empty if the last check required none.</summary>
    static readonly Kept<string> lastVersion = new("storeupdate_lastversion", "") { StaysHere = true };

    static readonly PerRun<VersionSuggestion?> suggestion = new();
    static readonly PerRun<Uri?> storePage = new();
    static readonly PerRun<bool> isCompleted = new(), isDisabled = new();

    /// <summary>Raised when the check is over, with the suggested version, if any.</summary>
    public static event Action<VersionSuggestion?>? OnCheckCompleted;

    /// <summary>Whether the check hasn't ended yet. Stays true if the check took too long.</summary>
    public static bool IsProgressing => !isCompleted.Value;

    /// <summary>The most urgent suggestion.</summary>
    public static VersionSuggestion? VersionSuggestion { get => suggestion.Value; internal set => suggestion.Value = value; }
    public static VersionSuggestion? GetVersionSuggestion() => VersionSuggestion;

    public static IStoreVersionGetter? StoreVersionGetter { get; set; } = new ReleaseVersionGetter();
    public static IVersionSuggestionsGetter? VersionSuggestionsGetter { get; set; } = new RemoteSuggestionsGetter();
    public static IStoreVersionGetter LocalVersionGetter { get; set; } = new LocalVersionGetter();

    /// <summary>The web page with the newest version, or null if the player gets it from a store.</summary>
    internal static Uri? StorePage { get => storePage.Value; set => storePage.Value = value; }

    /// <summary>
    /// Checks for a newer version. Called at the program's start. If the check takes too long, no update is offered in this run. Without a
    /// network, the check waits for one.
    /// </summary>
    public static async Task InitializeAsync()
    {
        if (Configuration.Get("storeupdatechecker_autoinit", true)) await Guard.Try(Check, "the look for a newer version");
    }

    /// <summary>Calls back when the check is over, or at once if it's over already.</summary>
    public static void AddCallback(Action<VersionSuggestion?> callback)
    {
        if (IsProgressing) OnCheckCompleted += callback;
        else callback(VersionSuggestion);
    }

    static async Task Check()
    {
        if (StoreVersionGetter == null || VersionSuggestionsGetter == null)
        {
            Debugger.Warning("Newer versions can't be found: no service is set for them");
            isCompleted.Value = true;
            return;
        }
        await After.Until(() => SystemNetwork.IsAvailable);
        float limit = Configuration.Get("StoreupdateTimeoutSeconds", -1f);
        using var end = new CancellationTokenSource();
        var (local, store, suggestions) = (LocalVersionGetter.Get(end.Token), StoreVersionGetter.Get(end.Token),
            VersionSuggestionsGetter.Get(end.Token));
        if (!await Task.WhenAll(local, store, suggestions).InTime(limit > 0 ? limit : DefaultTimeoutSeconds))
        {
            end.Cancel();
            Debugger.Verbose("StoreUpdateChecker Exception: timeout");
            return;
        }
        VersionSuggestion = Choose(await suggestions, await local, CheatManager.IsCheat ? null : await store);
        Debugger.Verbose($"StoreUpdateChecker.Initialize After: VersionSuggestion: {VersionSuggestion}");
        isCompleted.Value = true;
        OnCheckCompleted.Call(VersionSuggestion);
        SendLog(await local, await store);
    }

    /// <summary>
    /// Returns the most urgent suggestion that is newer than the local version. If a store version is given, suggestions that are newer
    /// than it are left out.
    /// </summary>
    internal static VersionSuggestion? Choose(IEnumerable<VersionSuggestion> suggestions, QarthVersion local, QarthVersion? store) =>
        suggestions.Where(suggested => suggested.TargetVersion > local && (store == null || suggested.TargetVersion <= store))
            .OrderByDescending(suggested => suggested.UpdatePriority).ThenByDescending(suggested => suggested.TargetVersion)
            .FirstOrDefault();

    static void SendLog(QarthVersion local, QarthVersion store)
    {
        var chosen = VersionSuggestion ?? new(null, 0, 0, null);
        AnalyticsHelper.LogEvent("storeupdate_custom", $"isNeeded : {IsNeedUpdate()}", "isTimeOut : False", $"localVer : {local}",
            $"storeVer : {store}", $"suggestVer : {chosen.TargetVersion}", $"suggestPriority : {chosen.UpdatePriority}",
            $"suggestMsg : {chosen.message}");
        if (lastVersion.Value is { Length: > 0 } last)
            AnalyticsHelper.LogEvent("storeupdate_didupdated", last != App.Version, App.Version);
        lastVersion.Value = chosen.UpdatePriority == UpdatePriority.MustImmediately ? App.Version : "";
    }

    public static bool IsNeedUpdate() => !IsProgressing && VersionSuggestion != null && !isDisabled.Value;

    /// <summary>Waits at most this number of seconds for the check. Returns whether there's an update.</summary>
    public static async Task<bool> IsNeedUpdateAsync(double timeOutSeconds)
    {
        await After.Until(() => !IsProgressing).InTime(timeOutSeconds);
        return IsNeedUpdate();
    }

    /// <summary>Waits at most five seconds for the check, and also calls back with the result.</summary>
    public static async Task<bool> IsStoreUpdated(Action<bool>? callback)
    {
        bool isNeeded = await IsNeedUpdateAsync(5);
        callback?.Invoke(isNeeded);
        return isNeeded;
    }

    /// <summary>Returns whether the player should be told about an update now. Only the first call of a run can return true.</summary>
    public static bool IsNeedUpdateOnce()
    {
        bool isNeeded = IsNeedUpdate();
        DisableStoreUpdate();
        return isNeeded;
    }

    /// <summary>Stops offering updates for the rest of this run.</summary>
    public static void DisableStoreUpdate() => isDisabled.Value = true;

    /// <summary>
    /// Offers the update, if there's one. Completes when the player has closed the popup. If they can't play on without the update, it
    /// never completes.
    /// </summary>
    public static Task Offer() => IsNeedUpdateOnce() ? StoreUpdatePopup.Open() : Task.CompletedTask;
}
