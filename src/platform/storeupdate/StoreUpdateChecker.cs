using Newtonsoft.Json.Linq;

namespace Zephra;

/// <summary>
/// Whether the player should get a newer version, and how badly. The makers suggest some; only what can be had is offered.
/// </summary>
public static class StoreUpdateChecker
{
    /// <summary>The version that ran when an update was demanded.</summary>
    static readonly Kept<string> lastVersion = new("storeupdate_lastversion", "") { StaysHere = true };

    sealed record AskLatest() : JsonCall<Release>("releases", "/latest");

    sealed record Release(int versionCode, string? page);

    static readonly PerWorld<VersionSuggestion?> suggestion = new();
    static readonly PerWorld<Uri?> storePage = new();
    static readonly PerWorld<bool> isCompleted = new(), isDisabled = new();

    /// <summary>Told once it's known what is suggested, if anything is.</summary>
    public static event Action<VersionSuggestion?>? OnCheckCompleted;

    /// <summary>It isn't known yet whether there's an update.</summary>
    public static bool IsProgressing => !isCompleted.Value;

    /// <summary>The most urgent one.</summary>
    public static VersionSuggestion? VersionSuggestion { get => suggestion.Value; private set => suggestion.Value = value; }

    /// <summary>Where the newest version can be had.</summary>
    static Uri? StorePage { get => storePage.Value; set => storePage.Value = value; }

    /// <summary>At the program's start. Nobody waits for it.</summary>
    public static async Task InitializeAsync()
    {
        if (Configuration.Get("storeupdatechecker_autoinit", true)) await Check();
        isCompleted.Value = true;
        OnCheckCompleted.Call(VersionSuggestion);
    }

    /// <summary>At once where it's known already.</summary>
    public static void AddCallback(Action<VersionSuggestion?> callback)
    {
        if (IsProgressing) OnCheckCompleted += callback;
        else callback(VersionSuggestion);
    }

    static async Task Check()
    {
        var (latest, suggestions) = (Server.Ask(new AskLatest()), RemoteConfig.Get("version_suggestions"));
        if ((await latest).Trouble == Trouble.Unreachable && !SystemNetwork.IsAvailable)
        {
            // A player who has started without a network hears of an update as soon as there's one.
            await After.Until(static () => SystemNetwork.IsAvailable);
            await Check();
            return;
        }
        if ((await latest).Value is not { } release) return;
        // What comes from outside is opened in the browser, and nowhere else.
        if (Uri.TryCreate(release.page, UriKind.Absolute, out var page) && page.Scheme is "http" or "https") StorePage = page;
        var (local, store) = (new QarthVersion(App.Version, NativeInterface.GetBundleVersionCode()), new QarthVersion(release.versionCode));
        VersionSuggestion = Choose(await suggestions ?? "[]", local, Profile.IsEnableCheat ? null : store);
        Debugger.Verbose($"StoreUpdateChecker.Initialize After: VersionSuggestion: {VersionSuggestion}");
        SendLog(local, store);
    }

    /// <summary>The most urgent version that is newer than the local one and not newer than what the store has, if that matters.</summary>
    internal static VersionSuggestion? Choose(string suggestions, QarthVersion local, QarthVersion? store)
    {
        if (!Json.Compact.TryRead(suggestions, out JArray? rows, out string error))
        {
            Debugger.Warning($"version_suggestions: {error}");
            return null;
        }
        return rows.Select(row => Read(row)).OfType<VersionSuggestion>()
            .Where(suggested => suggested.TargetVersion > local && (store == null || suggested.TargetVersion <= store))
            .OrderByDescending(suggested => suggested.UpdatePriority).ThenByDescending(suggested => suggested.TargetVersion)
            .FirstOrDefault();
    }

    static VersionSuggestion? Read(JToken row)
    {
        try
        {
            var suggestion = row.ToObject<VersionSuggestion>();
            _ = suggestion?.TargetVersion;
            return suggestion;
        }
        catch (Exception e)
        {
            Debugger.Warning($"version_suggestions has a bad row: {e.Message}");
            return null;
        }
    }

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

    public static bool IsNeedUpdate() => VersionSuggestion != null && StorePage != null && !isDisabled.Value;

    /// <summary>The same, after waiting at most so many seconds until it's known.</summary>
    public static async Task<bool> IsNeedUpdateAsync(double timeOutSeconds)
    {
        await After.Until(static () => !IsProgressing).InTime(timeOutSeconds);
        return IsNeedUpdate();
    }

    /// <summary>There's no playing on without it.</summary>
    public static bool IsMustUpdate => IsNeedUpdate() && VersionSuggestion!.UpdatePriority == UpdatePriority.MustImmediately;

    /// <summary>True only once in a run: the caller then tells the player.</summary>
    public static bool IsNeedUpdateOnce()
    {
        bool isNeeded = IsNeedUpdate();
        if (isNeeded) DisableStoreUpdate();
        return isNeeded;
    }

    /// <summary>The player hears of no update in this run.</summary>
    public static void DisableStoreUpdate() => isDisabled.Value = true;

    /// <summary>Ends when the player has had enough of it, and never when he can't play on without an update.</summary>
    public static Task Offer()
    {
        bool isMust = IsMustUpdate;
        return !IsNeedUpdateOnce() ? Task.CompletedTask : StoreUpdatePopup.Open(VersionSuggestion!.semanticVersion ?? "",
            VersionSuggestion.message ?? "", isMust, StorePage!);
    }
}
