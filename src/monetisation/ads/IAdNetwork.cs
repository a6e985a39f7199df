namespace Zephra;

/// <summary>The names are also used in the logs.</summary>
public enum AdType { NONE, INTERSTITIAL, BANNER, VIDEO }

/// <summary>An ad network.</summary>
public interface IAdNetwork
{
    /// <summary>Completes when ads can be requested.</summary>
    Task Start();

    /// <summary>
    /// Requests an ad, which can be shown once. The key identifies the place in the game. isPersonal allows an ad that was chosen for this
    /// player.
    /// </summary>
    IAd Request(AdType type, string key, bool isPersonal);

    /// <summary>For networks whose ads have sound.</summary>
    void SetAdsMuted(bool muted) { }
}
