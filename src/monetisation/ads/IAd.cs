namespace Zephra;

/// <summary>
/// The events of an ad, in the order in which they can come. Counted means that it was seen for long enough to be paid for.
/// </summary>
public enum AdNews { Loaded, LoadFailed, Opened, Counted, Paid, Rewarded, ShowFailed, Closed }

/// <summary>
/// The revenue of an ad, in millionths of a currency such as USD. The precision is "Estimated" if the network doesn't know the exact
/// revenue.
/// </summary>
public sealed record AdPayment(long Micros, string Currency, string Id, string Precision = "Precise");

/// <summary>An ad of a network, from loading to its end.</summary>
public interface IAd
{
    /// <summary>Raised when the network reports an event, on any thread.</summary>
    event Action<AdNews>? Told;

    /// <summary>The network's partner from which the ad comes.</summary>
    string Adapter { get; }

    /// <summary>The revenue from the ad, or null until the network has reported it.</summary>
    AdPayment? Payment { get; }

    void Load();
    void Show();

    /// <summary>Hides a banner until it's shown again.</summary>
    void Hide();

    /// <summary>Removes the ad from the screen, whatever its state is.</summary>
    void Destroy();
}
