namespace Zephra;

/// <summary>Shows ads, and knows whether there's one to show now. All of the game's ads go through this class.</summary>
public static class AdManager
{
    /// <summary>The pause before the first interstitial ad is shorter than later ones by this number of seconds.</summary>
    const double HeadStartSeconds = 1000;

    /// <summary>The time for which the screen is dark before an interstitial ad.</summary>
    const float DarkSeconds = 1;

    /// <summary>The types of ads for <see cref="Run"/>. ConfiguredMode stands for all that the configuration has.</summary>
    public const int VideoMode = 0x100, InterstitialMode = 0x10, BannerMode = 0x1, ConfiguredMode = 0x111;

    /// <summary>The time after which the <see cref="AdsChecker"/> asks the player whether an ad hangs.</summary>
    const long InterstitialLimitMilliseconds = 30_000, VideoLimitMilliseconds = 60_000;

    /// <summary>The time after which the <see cref="AdsKiller"/> ends an ad.</summary>
    const int KillSeconds = 60;

    /// <summary>
    /// The ads for the store that this build is made for. If there's no configuration for this store, the game has no ads.
    /// </summary>
    internal static readonly AdConfig shipped =
        Json.Compact.ReadResource($"adconfig.{PlatformContext.ConfigurationTable.storeType.Label}.json", new AdConfig([]));

    sealed class State
    {
        public readonly Dictionary<string, IAdNetwork> Networks = new() { ["home"] = new HomeNetwork() };
        public AdConfig Config = shipped;
        public AdAllowedType Allowed = AdAllowedType.ALL; // a desktop computer has enough memory
        public Video? Video;
        public Interstitial? Interstitial;
        public Banner? Banner;
        public bool IsRunning, HasInterstitials = true, IsChecked, IsKilled;

        /// <summary>
        /// The end of the last ad, and the end of the pause without interstitial ads, in seconds since the program's start.
        /// </summary>
        public double LastDisplay = -HeadStartSeconds, EndOfSkip;
        public int Impressions;
    }

    static readonly PerRun<State> state = new(() => new());

    static State Current => state.Value;

    /// <summary>Whether this computer may load ads: never, only when one is needed, or also ahead of time.</summary>
    public enum AdAllowedType { PROHIBITED, RESTRICTED, ALL }

    public static AdAllowedType AdAllowedStatus { get => Current.Allowed; internal set => Current.Allowed = value; }

    internal static bool LoadsAhead => AdAllowedStatus == AdAllowedType.ALL;

    public static AdConfig Config { get => Current.Config; internal set => Current.Config = value; }

    /// <summary>Returns the height of the banner in the window's pixels; 0 if there's none.</summary>
    public static int GetBannerHeightInPixel() =>
        Current.Banner is { IsVisible: true } ? (int)MathF.Round(Banner.HeightOf(Config.bannerSize) * View.Window.Y / Canvas.Height) : 0;

    /// <summary>All networks, by their names in the configuration. A new one has to be added before Initialize is called.</summary>
    public static Dictionary<string, IAdNetwork> Networks => Current.Networks;

    /// <summary>Switches the sound of ads off or on.</summary>
    public static void SetAdsMuted(bool muted)
    {
        foreach (var network in Networks.Values) network.SetAdsMuted(muted);
    }

    /// <summary>The number of ads since the program's start, including some that failed.</summary>
    public static int ImpressionCount
    {
        get => Current.Impressions;
        set
        {
            Current.Impressions = value;
            Debugger.Info($"AdManager.ImpressionCount : {value}");
        }
    }

    /// <summary>When the last ad ended, in seconds since the program's start.</summary>
    public static double LastDisplayTime
    {
        get => Current.LastDisplay;
        set
        {
            Current.LastDisplay = value;
            Debugger.Info($"AdManager.LastDisplayTime : {value}");
        }
    }

    /// <summary>
    /// Raised with the type of an ad: before it's shown, when it becomes visible, and after it has ended and its result was reported.
    /// </summary>
    public static event Action<AdType>? OnPrevShow, OnShown, OnClosed;

    /// <summary>Whether the player is asked about an ad that takes too long. The game's own ads don't need that.</summary>
    public static bool useAdsChecker { get => Current.IsChecked; set => Current.IsChecked = value; }

    /// <summary>Whether an ad that takes too long is ended. The game's own ads don't need that.</summary>
    public static bool useAdsKiller { get => Current.IsKilled; set => Current.IsKilled = value; }

    internal static void TellShown(AdType type) => OnShown.Call(type);

    /// <summary>Starts the ad networks. Called at every start of the game. Ads are ready some seconds later.</summary>
    public static void Initialize()
    {
        Profile.OnSetEduUserCode += Stop;
        InterstitialZones.Initialize();
        if (AdAllowedStatus == AdAllowedType.PROHIBITED) return;
        var last = Config.order.Where(order => order.IsInUse).GroupBy(order => order.adType).Select(Enumerable.Last);
        foreach (var orders in last.GroupBy(order => order.adNetwork))
            if (Networks.TryGetValue(orders.Key, out var network)) Begin(network, orders).Forget();
            else Debugger.Error($"No advertising network is known as \"{orders.Key}\"");
    }

    static async Task Begin(IAdNetwork network, IEnumerable<AdConfig.Order> orders)
    {
        List<AdUnit> units = [];
        foreach (var (type, key) in orders)
        {
            if (type == AdType.BANNER)
            {
                Current.Banner = new(network, key);
                continue;
            }
            AdUnit unit = new(network, type, key);
            units.Add(unit);
            if (type == AdType.VIDEO) Current.Video = new(unit);
            else Current.Interstitial = new(unit);
        }
        await network.Start();
        if (LoadsAhead) units.ForEach(unit => unit.Load());
    }

    /// <summary>Loads a video, unless there's one already or one is loading.</summary>
    public static void RunVideoAds() => Current.Video?.Unit.Load();
    public static void RunInterstitialAds() => Current.Interstitial?.Unit.Load();

    /// <summary>Whether ads other than videos are switched on.</summary>
    public static bool Running => Current.IsRunning;

    /// <summary>Switches ads on. By default there are videos and interstitial ads, but no banner.</summary>
    public static void Run(int mode = VideoMode | InterstitialMode)
    {
        if (Current.IsRunning || AdAllowedStatus == AdAllowedType.PROHIBITED) return;
        if (Profile.IsBigMouth || Profile.IsEduUser)
        {
            Debugger.Info($"AdManager.Run - Stop because user is {(Profile.IsBigMouth ? "BigMouth" : "EduUser")}.");
            return;
        }
        Current.IsRunning = true;
        Current.HasInterstitials = (mode & InterstitialMode) != 0;
        if ((mode & VideoMode) == 0) Current.Video = null;
        if ((mode & BannerMode) != 0) Current.Banner?.Load(isLoaded =>
        {
            if (isLoaded && Current.Banner is { IsHidden: false } banner) banner.Show();
        });
    }

    /// <summary>
    /// Switches off all ads except videos: for players who have bought something, and for those who got the game from their school.
    /// </summary>
    public static void Stop()
    {
        Current.IsRunning = false;
        Current.Banner?.Destroy();
    }

    /// <summary>Keeps interstitial ads away for this number of seconds from now. Replaces the time of an earlier call.</summary>
    public static void SkipInterstitial(double seconds) => Current.EndOfSkip = Clock.SinceStart + seconds;

    /// <summary>Whether the game has videos. The next one may still be loading.</summary>
    public static bool HasVideos => Current.Video != null;

    public static bool IsPossibleToShowVideo() => IsReady(Current.Video?.Unit);

    /// <summary>
    /// Whether an ad can be shown. The ad must be loaded already, unless this computer only loads ads when they're needed.
    /// </summary>
    static bool IsReady(AdUnit? unit) => AdAllowedStatus switch
    {
        AdAllowedType.PROHIBITED => false,
        AdAllowedType.RESTRICTED => unit != null,
        _ => unit is { IsLoaded: true },
    };

    /// <summary>
    /// Whether an interstitial ad can be shown now. The zone is a place in the game; `isEnter` says whether the player enters or leaves
    /// this place.
    /// </summary>
    public static bool IsPossibleToShowInterstitial(string zone, bool isEnter) =>
        Current is { IsRunning: true, HasInterstitials: true } && IsReady(Current.Interstitial?.Unit)
        && IsTimeToShow(zone, isEnter) != null;

    /// <summary>Returns the zone's entry if it's time for an ad there, else null. After each ad, all zones have to wait again.</summary>
    public static InterstitialZone? IsTimeToShow(string zoneName, bool isEnter)
    {
        if (Clock.SinceStart < Current.EndOfSkip) return null;
        if (InterstitialZones.GetZoneByCondition(zoneName, isEnter) is not { } found) return null;
        double remaining = Current.LastDisplay + found.Interval - Clock.SinceStart;
        if (remaining < 0) return found;
        Debugger.Info($"AdManager.IsIntervalPassed fail. {zoneName} Wait for more {remaining:0} seconds");
        return null;
    }

    /// <summary>
    /// Shows a video. The zone names its purpose. The callback is always called once, and never before this method returns.
    /// </summary>
    public static void ShowVideo(string zone, Action<Video.Result> onClose) => ShowVideoAsync(zone, onClose).Forget();

    /// <summary>Shows an interstitial ad. The callback is always called once, and never before this method returns.</summary>
    public static void ShowInterstitial(string zone, bool isEnter, Action<Interstitial.Result>? onClose = null) =>
        ShowInterstitialAsync(zone, isEnter, onClose).Forget();

    static async Task ShowVideoAsync(string zone, Action<Video.Result> onClose)
    {
        var result = IsPossibleToShowVideo()
            ? await Show(AdType.VIDEO, zone, Current.Video!.Unit, () => Current.Video.Show(zone), Video.Result.SHOW_FAILED)
            : Video.Result.NOT_POSSIBLE_TO_SHOW;
        if (result is not (Video.Result.NOT_POSSIBLE_TO_SHOW or Video.Result.LOAD_TIMEOUT)) CountDisplay();
        if (result == Video.Result.COMPLETE_SHOW) ActionEventManager.AddValue("AEO_RVADS", 1);
        await After.Frame();
        onClose(result);
        if (result != Video.Result.NOT_POSSIBLE_TO_SHOW) OnClosed.Call(AdType.VIDEO);
    }

    static async Task ShowInterstitialAsync(string zone, bool isEnter, Action<Interstitial.Result>? onClose)
    {
        var result = IsPossibleToShowInterstitial(zone, isEnter)
            ? await Show(AdType.INTERSTITIAL, zone, Current.Interstitial!.Unit, () => ShowAfterDelay(zone), Interstitial.Result.SHOW_FAILED)
            : Interstitial.Result.NOT_POSSIBLE_TO_SHOW;
        if (result != Interstitial.Result.NOT_POSSIBLE_TO_SHOW) CountDisplay();
        if (result is Interstitial.Result.CLICKED or Interstitial.Result.CLOSED) ActionEventManager.AddValue("AEO_INADS", 1);
        await After.Frame();
        onClose?.Invoke(result);
        if (result != Interstitial.Result.NOT_POSSIBLE_TO_SHOW) OnClosed.Call(AdType.INTERSTITIAL);
    }

    static void CountDisplay()
    {
        ImpressionCount++;
        LastDisplayTime = Clock.SinceStart;
    }

    static async Task<Interstitial.Result> ShowAfterDelay(string zone)
    {
        await After.Seconds(DarkSeconds);
        return await Current.Interstitial!.Show(zone);
    }

    /// <summary>
    /// Shows an ad, and completes when it's over. An ad can also end with an error, or be ended by the <see cref="AdsKiller"/> if that is
    /// switched on. The AdsKiller switches itself off after it has ended an ad.
    /// </summary>
    static async Task<T> Show<T>(AdType type, string zone, AdUnit unit, Func<Task<T>> show, T failed)
    {
        using var _ = ScreenLock.Lock(PlatformContext.appDisplayName);
        OnPrevShow.Call(type);
        AdsChecker.Ready();
        AdsChecker.SetDurationLimit(type == AdType.VIDEO ? VideoLimitMilliseconds : InterstitialLimitMilliseconds);
        if (useAdsChecker) AdsChecker.SetAlertCallback(isStuck =>
            AnalyticsHelper.LogEvent("AdsChecker", $"{isStuck}", $"{type}", zone, unit.Adapter));
        if (useAdsKiller) AdsKiller.ReserveKillAds(KillSeconds, () =>
        {
            useAdsKiller = false;
            unit.Kill();
        });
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
            AdsChecker.Ready();
            AdsKiller.CallOff();
        }
    }
}
