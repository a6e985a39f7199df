namespace Zephra;

/// The one way to advertisements: says whether there is one now, and shows it.
public static class AdManager
{
    /// As if there had been an advertisement so long before the game's start, in seconds: the first one doesn't take as long as the next.
    const double HeadStart = 1000;

    /// The player has that long to see that a break comes.
    const float BreakDelay = 1;

    static readonly AdConfig config = 
        Json.Compact.Read<AdConfig>(Resources.Text($"adconfig.{PlatformContext.ConfigurationTable.storeType.Label}.json")!)!;
    static readonly InterstitialZone[] zones = Json.Compact.Read<InterstitialZone[]>(Resources.Text("InterstitialZone.json")!)!;

    static Video? video;
    static Interstitial? interstitial;
    static bool isRunning;

    /// In seconds since the program's start.
    static double lastDisplayTime, timeOfEndSkip;

    static AdManager()
    {
        Begin();
        World.Emptied += Begin;
    }

    static void Begin()
    {
        Network = new HomeNetwork();
        (video, interstitial) = (null, null);
        (isRunning, lastDisplayTime, timeOfEndSkip) = (false, -HeadStart, 0);
    }

    /// Asked from Initialize on.
    internal static IAdNetwork Network { get; set; } = null!;

    /// With every start; advertisements are ready some seconds later.
    public static void Initialize() => InitializeAsync().Forget();

    static async Task InitializeAsync()
    {
        List<AdUnit> units = [];
        foreach (var (type, key) in config.order.Where(order => order.primaryKey != "none"))
        {
            AdUnit unit = new(Network, type, key);
            units.Add(unit);
            if (type == AdType.VIDEO) video = new(unit);
            else interstitial = new(unit);
        }
        await Network.Start();
        foreach (var unit in units) unit.Load();
    }

    /// From now on there are interstitials; videos there are always.
    public static void Run()
    {
        isRunning = !Profile.IsBigMouth;
        if (!isRunning) Debugger.Info("AdManager.Run - Stop because user is BigMouth.");
    }

    /// For players who paid to be left alone.
    public static void Stop() => isRunning = false;

    /// No interstitials for so many seconds from now, whatever was said before.
    public static void SkipInterstitial(double seconds) => timeOfEndSkip = Clock.SinceStart + seconds;

    public static bool IsPossibleToShowVideo() => video is { IsLoaded: true };

    /// On the way into a place, or else out of it.
    public static bool IsPossibleToShowInterstitial(string zone, bool isEnter) =>
        isRunning && interstitial is { IsLoaded: true }
        && IsTimeToShow(zone, isEnter ? InterstitialZone.WHEN.IN : InterstitialZone.WHEN.OUT);

    /// Every advertisement lets all zones wait again.
    static bool IsTimeToShow(string zone, InterstitialZone.WHEN when)
    {
        if (Clock.SinceStart < timeOfEndSkip || Array.Find(zones, known => known.Name == zone && known.When == when) is not { } found) return false;
        double remaining = lastDisplayTime + found.Interval - Clock.SinceStart;
        if (remaining >= 0) Debugger.Info($"AdManager.IsIntervalPassed fail. {zone} Wait for more {remaining:0} seconds");
        return remaining < 0;
    }

    /// The zone says what for. The callback comes always, once, and never within this call.
    public static void ShowVideo(string zone, Action<Video.Result> onClose) => ShowVideoAsync(zone, onClose).Forget();

    /// The callback comes always, once, and never within this call.
    public static void ShowInterstitial(string zone, bool isEnter, Action<Interstitial.Result>? onClose = null) =>
        ShowInterstitialAsync(zone, isEnter, onClose).Forget();

    static async Task ShowVideoAsync(string zone, Action<Video.Result> onClose)
    {
        var result = IsPossibleToShowVideo()
            ? await Show(() => video!.Show(zone), Video.Result.SHOW_FAILED)
            : Video.Result.NOT_POSSIBLE_TO_SHOW;
        if (result == Video.Result.COMPLETE_SHOW) ActionEventManager.AddValue("AEO_RVADS", 1);
        await After.Frame();
        onClose(result);
    }

    static async Task ShowInterstitialAsync(string zone, bool isEnter, Action<Interstitial.Result>? onClose)
    {
        var result = IsPossibleToShowInterstitial(zone, isEnter)
            ? await Show(() => ShowAfterDelay(zone), Interstitial.Result.SHOW_FAILED)
            : Interstitial.Result.NOT_POSSIBLE_TO_SHOW;
        if (result is Interstitial.Result.CLICKED or Interstitial.Result.CLOSED) ActionEventManager.AddValue("AEO_INADS", 1);
        await After.Frame();
        onClose?.Invoke(result);
    }

    static async Task<Interstitial.Result> ShowAfterDelay(string zone)
    {
        await After.Seconds(BreakDelay);
        return await interstitial!.Show(zone);
    }

    static async Task<T> Show<T>(Func<Task<T>> show, T failed)
    {
        using var _ = ScreenLock.Lock(enableCurtain: true);
        try
        {
            return await show();
        }
        catch (Exception e)
        {
            Debugger.Error("An advertisement failed", e);
            return failed;
        }
        finally
        {
            lastDisplayTime = Clock.SinceStart;
        }
    }
}
