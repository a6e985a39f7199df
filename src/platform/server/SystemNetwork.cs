/*
 * Reads the network state once, at first use, and then keeps it current through the system's
 * change events.
 */
using System.Net.NetworkInformation;

namespace Zephra;

/// <summary>The operating system's information about the network.</summary>
static class SystemNetwork
{
    /// <summary>
    /// Volatile, since the event may arrive on another thread.
    /// </summary>
    static volatile bool isAvailable = NetworkInterface.GetIsNetworkAvailable();

    static SystemNetwork() => NetworkChange.NetworkAvailabilityChanged += (_, change) => isAvailable = change.IsAvailable;

    public static bool IsAvailable { get => isAvailable; internal set => isAvailable = value; }
}
