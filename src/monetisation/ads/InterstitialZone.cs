namespace Zephra;

/// <summary>
/// A place in the game where an interstitial ad may come. `Interval` is the number of seconds that must have passed since the last ad.
/// </summary>
public sealed record InterstitialZone(string Name, InterstitialZone.WHEN When, int Interval)
{
    /// <summary>Whether the ad comes when the player enters the place or when they leave it.</summary>
    public enum WHEN { NONE, IN, OUT }

    public bool IsStatusMatch(string condition, WHEN when) => Name == condition && When == when;
}

/// <summary>Changes the list of zones each time the list has been loaded.</summary>
public interface IZoneUpdater
{
    void UpdateZone();
}

/// <summary>All places with interstitial ads. The list is saved, and used until the game's next version.</summary>
public static class InterstitialZones
{
    const string Resource = "InterstitialZone.json";

    static readonly Kept<string> kept = new("InterstitialZone", "") { StaysHere = true };
    static readonly PerRun<InterstitialZone[]> zones = new(() => []);
    static readonly PerRun<List<IZoneUpdater>> updaters = new(() => []);

    public static InterstitialZone[] zoneList { get => zones.Value; set => zones.Value = value; }

    public static List<IZoneUpdater> ZoneUpdaters => updaters.Value;

    /// <summary>
    /// Loads the zones, and loads them again if the game's version turns out to be new. Called at every start, before the version is
    /// checked.
    /// </summary>
    public static void Initialize()
    {
        Profile.OnAppVersionChanged += (_, _) =>
        {
            kept.Value = "";
            UpdateZoneList();
        };
        UpdateZoneList();
    }

    static void UpdateZoneList()
    {
        if (!TryLoad(kept.Value))
        {
            string? text = Resources.Text(Resource);
            if (TryLoad(text)) kept.Value = text!;
            else Debugger.Error($"{Resource} holds no zones");
        }
        foreach (var updater in ZoneUpdaters) Guard.Try(updater.UpdateZone);
    }

    static bool TryLoad(string? json)
    {
        if (!Json.Compact.TryRead(json, out InterstitialZone[]? read, out _) || read.Length == 0) return false;
        zoneList = read;
        return true;
    }

    /// <summary>Returns the entry for a place that the player enters or leaves; null if there's none.</summary>
    public static InterstitialZone? GetZoneByCondition(string zone, bool isEnter)
    {
        var when = isEnter ? InterstitialZone.WHEN.IN : InterstitialZone.WHEN.OUT;
        return Array.Find(zoneList, known => known.IsStatusMatch(zone, when));
    }
}
