namespace Zephra;

/// <summary>The one way to advertisements: says whether there is one now, and shows it.</summary>
public static class AdManager
{
    /// <summary>
    /// As if there had been an advertisement so long before the game's start, in seconds: the first one doesn't take as long as the next.
    /// </summary>
    const double HeadStart = 1000;

    /// <summary>The player has that long to see that a break comes.</summary>
    const float BreakDelay = 1;

    /// <summary>Each store has one of its own. Where there is none, the game does without advertisements.</summary>
    internal static readonly AdConfig shipped =
        Json.Compact.ReadResource($"adconfig.{PlatformContext.ConfigurationTable.storeType.Label}.json", new AdConfig([]));

    /// <summary>Kinds of advertisements, for Run. What the file asks for is all of it.</summary>
    public const int VideoMode = 0x100, InterstitialMode = 0x10, BannerMode = 0x1, ConfiguredMode = 0x111;

    /// <summary>In milliseconds, and in seconds: how long an advertisement may take where it's watched.</summary>
    const long InterstitialLimit = 30_000, VideoLimit = 60_000;
    const int KillSeconds = 60;

    sealed class State
    {
        public readonly Dictionary<string, IAdNetwork> Networks = new() { ["home"] = new HomeNetwork() };
        public AdConfig Config = shipped;
        public AdAllowedType Allowed = AdAllowedType.ALL; // a desktop has memory enough
        public Video? Video;
        public Interstitial? Interstitial;
        public Banner? Banner;
        public bool IsRunning, HasInterstitials = true, IsChecked, IsKilled;

        /// <summary>In seconds since the program's start.</summary>
        public double LastDisplay = -HeadStart, EndOfSkip;
        public int Impressions;
    }

    static readonly PerWorld<State> state = new(static () => new());

    static State Current => state.Value;

    /// <summary>
    /// How far a device may use advertisements: not at all, loading them only when they're asked for, or ahead of time, too.
    /// </summary>
    public enum AdAllowedType { PROHIBITED, RESTRICTED, ALL }

    public static AdAllowedType AdAllowedStatus { get => Current.Allowed; internal set => Current.Allowed = value; }

    internal static bool LoadsAhead => AdAllowedStatus == AdAllowedType.ALL;

    public static AdConfig Config { get => Current.Config; internal set => Current.Config = value; }

    /// <summary>0 without one.</summary>
    public static int GetBannerHeightInPixel() =>
        Current.Banner is { IsVisible: true } ? (int)MathF.Round(Banner.HeightOf(Config.bannerSize) * View.Window.Y / Canvas.Height) : 0;

    /// <summary>By the names that orders know them by. Add others before Initialize.</summary>
    public static Dictionary<string, IAdNetwork> Networks => Current.Networks;

    /// <summary>Advertisements play without sound, or with it again.</summary>
    public static void SetAdsMuted(bool muted)
    {
        foreach (var network in Networks.Values) network.SetAdsMuted(muted);
    }

    /// <summary>How many were shown, or should have been, since the game's start.</summary>
    public static int ImpressionCount
    {
        get => Current.Impressions;
        set
        {
            Current.Impressions = value;
            Debugger.Info($"AdManager.ImpressionCount : {value}");
        }
    }

    /// <summary>When the last one was over, in seconds since the game's start.</summary>
    public static double LastDisplayTime
    {
        get => Current.LastDisplay;
        set
        {
            Current.LastDisplay = value;
            Debugger.Info($"AdManager.LastDisplayTime : {value}");
        }
    }

    /// <summary>Before an advertisement is asked for, when it's seen, and when it's over and its result is told.</summary>
    public static event Action<AdType>? OnPrevShow, OnShown, OnClosed;

    /// <summary>Watches advertisements that may hang: asks the player, or ends them. The game's own ones don't need that.</summary>
    public static bool useAdsChecker { get => Current.IsChecked; set => Current.IsChecked = value; }
    public static bool useAdsKiller { get => Current.IsKilled; set => Current.IsKilled = value; }

    internal static void TellShown(AdType type) => OnShown.Call(type);

    /// <summary>With every start; advertisements are ready some seconds later.</summary>
    public static void Initialize()
    {
        Profile.OnSetEduUserCode += Stop;
        InterstitialZones.Initialize();
        if (AdAllowedStatus == AdAllowedType.PROHIBITED) return;
        var last = Config.order.Where(static order => order.IsInUse).GroupBy(static order => order.adType).Select(Enumerable.Last);
        foreach (var orders in last.GroupBy(static order => order.adNetwork))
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
        if (LoadsAhead) units.ForEach(static unit => unit.Load());
    }

    /// <summary>Load one, unless there's one already, or soon.</summary>
    public static void RunVideoAds() => Current.Video?.Unit.Load();
    public static void RunInterstitialAds() => Current.Interstitial?.Unit.Load();

    /// <summary>Between Run and Stop.</summary>
    public static bool Running => Current.IsRunning;

    /// <summary>
    /// From now on there are interstitials; videos there are always, unless the mode leaves them out. The game does without a banner.
    /// </summary>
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
        if ((mode & BannerMode) != 0) Current.Banner?.Load(static isLoaded =>
        {
            if (isLoaded && Current.Banner is { IsHidden: false } banner) banner.Show();
        });
    }

    /// <summary>For players who paid to be left alone.</summary>
    public static void Stop()
    {
        Current.IsRunning = false;
        Current.Banner?.Destroy();
    }

    /// <summary>No interstitials for so many seconds from now, whatever was said before.</summary>
    public static void SkipInterstitial(double seconds) => Current.EndOfSkip = Clock.SinceStart + seconds;

    /// <summary>One may still be loading.</summary>
    public static bool HasVideos => Current.Video != null;

    public static bool IsPossibleToShowVideo() => IsReady(Current.Video?.Unit);

    /// <summary>What isn't loaded ahead of time is loaded when it's asked for.</summary>
    static bool IsReady(AdUnit? unit) => AdAllowedStatus switch
    {
        AdAllowedType.PROHIBITED => false,
        AdAllowedType.RESTRICTED => unit != null,
        _ => unit is { IsLoaded: true },
    };

    /// <summary>On the way into a place, or else out of it.</summary>
    public static bool IsPossibleToShowInterstitial(string zone, bool isEnter) =>
        Current is { IsRunning: true, HasInterstitials: true } && IsReady(Current.Interstitial?.Unit)
        && IsTimeToShow(zone, isEnter) != null;

    /// <summary>The zone, if it may have one now. Every advertisement lets all zones wait again.</summary>
    public static InterstitialZone? IsTimeToShow(string zoneName, bool isEnter)
    {
        if (Clock.SinceStart < Current.EndOfSkip) return null;
        if (InterstitialZones.GetZoneByCondition(zoneName, isEnter) is not { } found) return null;
        double remaining = Current.LastDisplay + found.Interval - Clock.SinceStart;
        if (remaining < 0) return found;
        Debugger.Info($"AdManager.IsIntervalPassed fail. {zoneName} Wait for more {remaining:0} seconds");
        return null;
    }

    /// <summary>The zone says what for. The callback comes always, once, and never within this call.</summary>
    public static void ShowVideo(string zone, Action<Video.Result> onClose) => ShowVideoAsync(zone, onClose).Forget();

    /// <summary>The callback comes always, once, and never within this call.</summary>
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
        await After.Seconds(BreakDelay);
        return await Current.Interstitial!.Show(zone);
    }

    /// <summary>
    /// Ends with the advertisement, however that ends: by itself, by an error or, where it's watched, by the <see cref="AdsKiller"/>, which
    /// is then no longer used.
    /// </summary>
    static async Task<T> Show<T>(AdType type, string zone, AdUnit unit, Func<Task<T>> show, T failed)
    {
        using var _ = ScreenLock.Lock(enableCurtain: true);
        OnPrevShow.Call(type);
        AdsChecker.Ready();
        AdsChecker.SetDurationLimit(type == AdType.VIDEO ? VideoLimit : InterstitialLimit);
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
