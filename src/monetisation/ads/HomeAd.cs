namespace Zephra;

/// A scene of the house's own network.
sealed class HomeAd(AdType type) : IAd
{
    const float LoadSeconds = 1;

    AdScene? scene;

    public event Action<AdNews>? Told;

    public string Adapter => "home";

    /// Videos are worth more.
    public AdPayment Payment { get; } = new(type == AdType.VIDEO ? 12_000 : 3_000, "USD", $"{Guid.NewGuid()}");

    public void Load() => LoadAsync().Forget();

    async Task LoadAsync()
    {
        await After.RealSeconds(LoadSeconds);
        Tell(GlobalNetworkChecker.IsReachable ? AdNews.Loaded : AdNews.LoadFailed);
    }

    public void Show() => ShowAsync().Forget();

    async Task ShowAsync()
    {
        scene = type == AdType.VIDEO ? new BalloonScene() : new SleepScene();
        await scene.Ready();
        Tell(AdNews.Opened, AdNews.Counted, AdNews.Paid);
        if (await scene.Play() && type == AdType.VIDEO) Tell(AdNews.Rewarded);
        Tell(AdNews.Closed);
    }

    public void Destroy() => scene?.Owner.Destroy();

    /// Waits for its thread, so that time on a stage passes the same again and again.
    void Tell(params AdNews[] news)
    {
        var thread = new Thread(() => Array.ForEach(news, told => Told?.Invoke(told)));
        thread.Start();
        thread.Join();
    }
}
