namespace Zephra;

/// <summary>The results of showing an ad.</summary>
public enum AdEnd { NotLoaded, LoadedLate, Failed, Closed, Counted, Rewarded }

/// <summary>
/// Loads and shows the ads of one type, and logs the results. If the network doesn't answer, the player only loses a little time.
/// </summary>
public sealed class AdUnit(IAdNetwork network, AdType type, string key)
{
    /// <summary>The pause after an ad couldn't be loaded.</summary>
    const float RetrySeconds = 30;

    /// <summary>The time limit for loading an ad while the player waits.</summary>
    const float MaxLoadingSeconds = 3;

    /// <summary>The time limit for a loaded ad to appear.</summary>
    const float MaxOpeningSeconds = 10;

    /// <summary>The time limit for the ad itself.</summary>
    const float MaxShowSeconds = 60;

    enum Status { Idle, Loading, Loaded, Shown }

    readonly HashSet<AdNews> heard = [];
    IAd? ad;
    Status status;
    bool isKilled;

    /// <summary>The ad network's partner from which the current or last ad comes.</summary>
    public string Adapter { get; private set; } = "unknown";

    public bool IsLoaded => status == Status.Loaded;

    /// <summary>The result with which an ad counts as successful.</summary>
    AdEnd Aim => type == AdType.VIDEO ? AdEnd.Rewarded : AdEnd.Counted;

    AdEnd? End =>
        heard.Contains(AdNews.ShowFailed) ? AdEnd.Failed
        : !heard.Contains(AdNews.Closed) ? null
        : heard.Contains(AdNews.Rewarded) ? AdEnd.Rewarded
        : heard.Contains(AdNews.Counted) ? AdEnd.Counted
        : AdEnd.Closed;

    /// <summary>Loads an ad, unless there's one already or one is loading.</summary>
    public void Load()
    {
        if (status != Status.Idle) return;
        status = Status.Loading;
        heard.Clear();
        var own = ad = network.Request(type, key, Platform.IsTargetingAllowed);
        own.Told += news => TaskManager.ExecuteOnMainThread(() => HandleNews(own, news));
        own.Load();
    }

    void HandleNews(IAd teller, AdNews news)
    {
        if (news == AdNews.Paid) AdRevenue.Report(type, teller);
        if (teller != ad) return;
        heard.Add(news);
        if (status != Status.Loading) return;
        if (news == AdNews.Loaded) (status, Adapter) = (Status.Loaded, teller.Adapter);
        if (news != AdNews.LoadFailed) return;
        Drop();
        if (AdManager.LoadsAhead) LoadLater().Forget();
    }

    async Task LoadLater()
    {
        await After.RealSeconds(RetrySeconds);
        Load();
    }

    void Drop()
    {
        ad?.Destroy();
        ad = null;
        status = Status.Idle;
    }

    /// <summary>
    /// Shows an ad. The zone names its purpose, for the logs. Afterwards loads the next one, if ads are loaded ahead of time.
    /// </summary>
    public async Task<AdEnd> Show(string zone)
    {
        Log("chance", zone);
        if (!IsLoaded && !AdManager.LoadsAhead)
        {
            Load();
            if (!await WaitFor(() => IsLoaded, MaxLoadingSeconds)) return AdEnd.LoadedLate;
        }
        if (!IsLoaded) return AdEnd.NotLoaded;
        status = Status.Shown;
        isKilled = false;
        var end = AdEnd.Failed;
        bool wasPaused = Sound.Paused;
        Sound.Paused = true;
        try
        {
            end = await Watch(zone);
        }
        finally
        {
            Sound.Paused = wasPaused;
            Log(end == Aim ? "success" : "fail", zone);
            Drop();
            if (AdManager.LoadsAhead) Load();
        }
        return end;
    }

    /// <summary>Ends the current ad, which has taken too long.</summary>
    public void Kill() => isKilled = true;

    async Task<AdEnd> Watch(string zone)
    {
        double asked = Clock.SinceStart;
        ad!.Show();
        if (!await WaitFor(() => heard.Contains(AdNews.Opened) || End != null, MaxOpeningSeconds)) return AdEnd.Failed;
        Log("delay", zone, (float)(Clock.SinceStart - asked));
        AdManager.TellShown(type);
        await WaitFor(() => End != null || isKilled, MaxShowSeconds);
        // Players who have watched a video that doesn't end get their reward: it's not their fault.
        return End ?? (type == AdType.VIDEO ? AdEnd.Rewarded : AdEnd.Closed);
    }

    static async Task<bool> WaitFor(Func<bool> condition, float atMost)
    {
        for (float waited = 0; !condition(); waited += Clock.FrameDelta)
        {
            if (waited > atMost) return false;
            await After.Frame();
        }
        return true;
    }

    void Log(string step, string zone, params object[] more) =>
        AnalyticsHelper.LogEvent("impression", [step, zone, Adapter, type, .. more]);
}
