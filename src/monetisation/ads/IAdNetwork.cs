namespace Zephra;

/// <summary>Their names are also those in the logs.</summary>
public enum AdType { NONE, INTERSTITIAL, BANNER, VIDEO }

/// <summary>A network that has advertisements to show.</summary>
public interface IAdNetwork
{
    /// <summary>Ends when it can be asked for advertisements.</summary>
    Task Start();

    /// <summary>A new one, for one show. The key says for which place in the game; a personal one may be chosen for this player.</summary>
    IAd Request(AdType type, string key, bool isPersonal);

    /// <summary>For one whose advertisements have sounds.</summary>
    void SetAdsMuted(bool muted) { }
}
