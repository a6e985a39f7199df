namespace Zephra;

/// <summary>What a network tells of an advertisement, in this order. Counted means that it was seen enough to be paid for.</summary>
public enum AdNews { Loaded, LoadFailed, Opened, Counted, Paid, Rewarded, ShowFailed, Closed }

/// <summary>In millionths, of a currency such as USD. Some networks can only tell it as "Estimated".</summary>
public sealed record AdPayment(long Micros, string Currency, string Id, string Precision = "Precise");

/// <summary>An advertisement of a network, from its loading to its end.</summary>
public interface IAd
{
    /// <summary>On whatever thread the network likes.</summary>
    event Action<AdNews>? Told;

    /// <summary>The network's partner that it comes from.</summary>
    string Adapter { get; }

    /// <summary>Null until the network has told it.</summary>
    AdPayment? Payment { get; }

    void Load();
    void Show();

    /// <summary>A banner goes from the screen until it's shown again.</summary>
    void Hide();

    /// <summary>Wherever it is: nothing of it is left on the screen.</summary>
    void Destroy();
}
