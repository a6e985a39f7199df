namespace Zephra;

/// <summary>An ad of the game's own ad network.</summary>
sealed class HomeAd(AdType type) : IAd
{
    const float LoadSeconds = 1;

    AdScene? scene;
    BannerStrip? strip;

    public event Action<AdNews>? Told;

    public string Adapter => "home";

    /// <summary>The revenue from the ad. Videos bring the most, banners nearly none.</summary>
    public AdPayment Payment { get; } = new(type switch
    {
        AdType.VIDEO => 12_000,
        AdType.BANNER => 100,
        _ => 3_000,
    }, "USD", $"{Guid.NewGuid()}");

    public void Load() => LoadAsync().Forget();

    async Task LoadAsync()
    {
        await After.RealSeconds(LoadSeconds);
        Report(GlobalNetworkChecker.IsReachable ? AdNews.Loaded : AdNews.LoadFailed);
    }

    public void Show()
    {
        if (type != AdType.BANNER) ShowAsync().Forget();
        else if (strip != null) strip.IsShown = true;
        else
        {
            strip = new(Banner.HeightOf(AdManager.Config.bannerSize), () => Report(AdNews.Closed));
            Report(AdNews.Opened, AdNews.Counted, AdNews.Paid);
        }
    }

    public void Hide() => strip!.IsShown = false;

    async Task ShowAsync()
    {
        scene = type == AdType.VIDEO ? new BalloonScene() : new SleepScene();
        await scene.Ready();
        Report(AdNews.Opened, AdNews.Counted, AdNews.Paid);
        if (await scene.Play() && type == AdType.VIDEO) Report(AdNews.Rewarded);
        Report(AdNews.Closed);
    }

    public void Destroy()
    {
        scene?.Owner.Destroy();
        strip?.Remove();
    }

    /// <summary>
    /// Reports events on another thread, as real networks do. Returns when the thread has ended, so that tests always run the same way.
    /// </summary>
    void Report(params AdNews[] news)
    {
        var thread = new Thread(() => Array.ForEach(news, told => Told.Call(told)));
        thread.Start();
        thread.Join();
    }
}
