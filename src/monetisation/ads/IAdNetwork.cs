namespace Zephra;

/// <summary>The types of ads. Their names are also used in the logs.</summary>
public enum AdType { NONE, INTERSTITIAL, BANNER, VIDEO }

/// <summary>An ad network.</summary>
public interface IAdNetwork
{
    /// <summary>Completes when ads can be requested.</summary>
    Task Start();

    /// <summary>
    /// Requests an ad, which can be shown once. The key tells the network where in the game the ad appears. `isPersonal` allows an ad that
    /// was chosen for this player.
    /// </summary>
    IAd Request(AdType type, string key, bool isPersonal);

    /// <summary>Mutes ads or makes them audible again. Only networks whose ads have sound need this.</summary>
    void SetAdsMuted(bool muted) { }
}
