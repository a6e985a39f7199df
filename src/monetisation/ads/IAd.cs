namespace Zephra;

/// What a network tells of an advertisement, in this order. Counted means that it was seen enough to be paid for.
public enum AdNews { Loaded, LoadFailed, Opened, Counted, Paid, Rewarded, ShowFailed, Closed }

/// In millionths, of a currency such as USD. Some networks can only tell it as "Estimated".
public sealed record AdPayment(long Micros, string Currency, string Id, string Precision = "Precise");

/// An advertisement of a network, from its loading to its end.
public interface IAd
{
    /// On whatever thread the network likes.
    event Action<AdNews>? Told;

    /// The network's partner that it comes from.
    string Adapter { get; }

    /// Null until the network has told it.
    AdPayment? Payment { get; }

    void Load();
    void Show();

    /// A banner goes from the screen until it's shown again.
    void Hide();

    /// Wherever it is: nothing of it is left on the screen.
    void Destroy();
}
