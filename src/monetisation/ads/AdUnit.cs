namespace Zephra;

/// <summary>How a show ended.</summary>
public enum AdEnd { NotLoaded, LoadedLate, Failed, Closed, Counted, Rewarded }

/// <summary>
/// Keeps an advertisement of its type ready, shows it, and tells the logs how it went. A network that falls silent costs the player nothing
/// but a little time.
/// </summary>
public sealed class AdUnit(IAdNetwork network, AdType type, string key)
{
    /// <summary>
    /// In seconds: until the next try where there was none, and for an advertisement to load while the player waits, to appear and to end.
    /// </summary>
    const float RetrySeconds = 30, LongestLoading = 3, LongestOpening = 10, LongestShow = 60;

    enum Status { Idle, Loading, Loaded, Shown }

    readonly HashSet<AdNews> heard = [];
    IAd? ad;
    Status status;
    bool isKilled;

    /// <summary>The partner that the advertisement comes from, or came from the last time.</summary>
    public string Adapter { get; private set; } = "unknown";

    public bool IsLoaded => status == Status.Loaded;

    /// <summary>How a show ends that was worth it.</summary>
    AdEnd Aim => type == AdType.VIDEO ? AdEnd.Rewarded : AdEnd.Counted;

    AdEnd? End =>
        heard.Contains(AdNews.ShowFailed) ? AdEnd.Failed
        : !heard.Contains(AdNews.Closed) ? null
        : heard.Contains(AdNews.Rewarded) ? AdEnd.Rewarded
        : heard.Contains(AdNews.Counted) ? AdEnd.Counted
        : AdEnd.Closed;

    /// <summary>Does nothing where there's an advertisement already, or soon.</summary>
    public void Load()
    {
        if (status != Status.Idle) return;
        status = Status.Loading;
        heard.Clear();
        var own = ad = network.Request(type, key, Platform.IsTargetingAllowed);
        own.Told += news => TaskManager.ExecuteOnMainThread(() => Hear(own, news));
        own.Load();
    }

    void Hear(IAd teller, AdNews news)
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
        (ad, status) = (null, Status.Idle);
    }

    /// <summary>The zone says what for. The next one is on its way when this ends, if the device has room for it.</summary>
    public async Task<AdEnd> Show(string zone)
    {
        Log("chance", zone);
        if (!IsLoaded && !AdManager.LoadsAhead)
        {
            Load();
            if (!await Comes(() => IsLoaded, LongestLoading)) return AdEnd.LoadedLate;
        }
        if (!IsLoaded) return AdEnd.NotLoaded;
        (status, isKilled) = (Status.Shown, false);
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

    /// <summary>An advertisement that is shown now has had its time.</summary>
    public void Kill() => isKilled = true;

    async Task<AdEnd> Watch(string zone)
    {
        double asked = Clock.SinceStart;
        ad!.Show();
        if (!await Comes(() => heard.Contains(AdNews.Opened) || End != null, LongestOpening)) return AdEnd.Failed;
        Log("delay", zone, (float)(Clock.SinceStart - asked));
        AdManager.TellShown(type);
        await Comes(() => End != null || isKilled, LongestShow);
        // A player who has watched an advertisement that doesn't end gets his reward: it's not his fault.
        return End ?? (type == AdType.VIDEO ? AdEnd.Rewarded : AdEnd.Closed);
    }

    static async Task<bool> Comes(Func<bool> condition, float atMost)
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
