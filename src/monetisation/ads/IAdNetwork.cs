namespace Zephra;

/// Their names are also those in the logs.
public enum AdType { INTERSTITIAL, BANNER, VIDEO }

/// A network that has advertisements to show.
public interface IAdNetwork
{
    /// Ends when it can be asked for advertisements.
    Task Start();

    /// A new one, for one show. The key says for which place in the game; a personal one may be chosen for this player.
    IAd Request(AdType type, string key, bool isPersonal);
}
