namespace Zephra;

/// The one way to advertisements: says whether there is one now, and shows it.
public static class AdManager
{
    static readonly InterstitialZone[] zones = Json.Compact.Read<InterstitialZone[]>(Resources.Text("InterstitialZone.json")!)!;

    /// As if there had been an advertisement so long before the game's start, in seconds: the first one doesn't take as long as the next.
    const double HeadStart = 1000;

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
        (isRunning, lastDisplayTime, timeOfEndSkip) = (false, -HeadStart, 0);
        (VideoInst, InterstitialInst) = (new LocalVideo(), null);
    }

    /// Null where there are none. Between levels nobody waits for nothing.
    public static Video? VideoInst { get; set; }
    public static Interstitial? InterstitialInst { get; set; }

    /// From now on there are interstitials; videos there are always.
    public static void Run() => isRunning = true;

    /// For players who paid to be left alone.
    public static void Stop() => isRunning = false;

    /// No interstitials for so many seconds from now, whatever was said before.
    public static void SkipInterstitial(double seconds) => timeOfEndSkip = Clock.SinceStart + seconds;

    public static bool IsPossibleToShowVideo() => VideoInst is { IsLoaded: true };

    /// On the way into a place, or else out of it.
    public static bool IsPossibleToShowInterstitial(string zone, bool isEnter) =>
        isRunning && InterstitialInst is { IsLoaded: true }
        && IsTimeToShow(zone, isEnter ? InterstitialZone.WHEN.IN : InterstitialZone.WHEN.OUT);

    /// Every advertisement lets all zones wait again.
    static bool IsTimeToShow(string zone, InterstitialZone.WHEN when) =>
        Clock.SinceStart >= timeOfEndSkip
        && Array.Find(zones, known => known.Name == zone && known.When == when) is { } found
        && Clock.SinceStart - lastDisplayTime > found.Interval;

    /// The zone says what for. The callback comes always, once, and never within this call.
    public static void ShowVideo(string zone, Action<Video.Result> onClose) => ShowVideoAsync(zone, onClose).Forget();

    /// The callback comes always, once, and never within this call.
    public static void ShowInterstitial(string zone, bool isEnter, Action<Interstitial.Result>? onClose = null) =>
        ShowInterstitialAsync(zone, isEnter, onClose).Forget();

    static async Task ShowVideoAsync(string zone, Action<Video.Result> onClose)
    {
        var result = IsPossibleToShowVideo()
            ? await Show(() => VideoInst!.Show(zone), Video.Result.SHOW_FAILED)
            : Video.Result.NOT_POSSIBLE_TO_SHOW;
        await After.Frame();
        onClose(result);
    }

    static async Task ShowInterstitialAsync(string zone, bool isEnter, Action<Interstitial.Result>? onClose)
    {
        var result = IsPossibleToShowInterstitial(zone, isEnter)
            ? await Show(() => InterstitialInst!.Show(zone), Interstitial.Result.SHOW_FAILED)
            : Interstitial.Result.NOT_POSSIBLE_TO_SHOW;
        await After.Frame();
        onClose?.Invoke(result);
    }

    static async Task<T> Show<T>(Func<Task<T>> show, T failed)
    {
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
