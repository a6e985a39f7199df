namespace Zephra;

/// <summary>An ad along the lower edge of the screen. The game has none by default; developers can switch it on.</summary>
public sealed class Banner(IAdNetwork network, string key)
{
    enum Status { Idle, Loading, Loaded, Shown, Hidden }

    /// <summary>The height of a banner whose size isn't among the <see cref="heights"/>, in canvas units.</summary>
    const float UsualHeight = 120;

    /// <summary>The heights of banners, in canvas units.</summary>
    static readonly Dictionary<AdSize, float> heights = new()
    {
        [AdSize.Banner] = 100, [AdSize.MediumRectangle] = 500, [AdSize.IABBanner] = 120, [AdSize.Leaderboard] = 180,
    };

    IAd? ad;
    Status status;

    public static float HeightOf(AdSize size) => heights.GetValueOrDefault(size, UsualHeight);

    public bool IsLoadable => status == Status.Idle;
    public bool IsLoaded => status is Status.Loaded or Status.Shown or Status.Hidden;
    public bool IsVisible => status == Status.Shown;
    public bool IsHidden => status == Status.Hidden;

    /// <summary>Loads a banner, unless there's one already or one is loading. If that fails, only another call tries again.</summary>
    public void Load(Action<bool>? loaded = null)
    {
        if (!IsLoadable) return;
        status = Status.Loading;
        var own = ad = network.Request(AdType.BANNER, key, Platform.IsTargetingAllowed);
        own.Told += news => TaskManager.ExecuteOnMainThread(() => HandleNews(own, news, loaded));
        own.Load();
    }

    void HandleNews(IAd teller, AdNews news, Action<bool>? loaded)
    {
        if (news == AdNews.Paid) AdRevenue.Report(AdType.BANNER, teller);
        if (teller != ad) return;
        if (news == AdNews.Closed) LogClick(teller.Adapter);
        if (status != Status.Loading || news is not (AdNews.Loaded or AdNews.LoadFailed)) return;
        status = news == AdNews.Loaded ? Status.Loaded : Status.Idle;
        loaded?.Invoke(IsLoaded);
    }

    /// <summary>Logs a click on the banner. Called when the player has come back from the page that the banner has opened.</summary>
    static void LogClick(string adapter)
    {
        AnalyticsHelper.LogEvent("impression", "success", "banner", adapter, AdType.BANNER);
        AnalyticsHelper.LogEvent("af_ad_clicked", ANALYTICS_TYPE.APPSFLYER,
            new Dictionary<string, object?> { ["ad_type"] = "banner", ["ad_network"] = adapter, ["ad_zone"] = "banner" });
    }

    /// <summary>Replaces the banner by a new one.</summary>
    public void Reload()
    {
        Destroy();
        Load();
    }

    public void Show()
    {
        if (!IsLoaded) return;
        status = Status.Shown;
        ad!.Show();
    }

    public void Hide()
    {
        if (!IsVisible) return;
        status = Status.Hidden;
        ad!.Hide();
    }

    public void Destroy()
    {
        ad?.Destroy();
        ad = null;
        status = Status.Idle;
    }
}
