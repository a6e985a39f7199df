namespace Zephra;

/// <summary>The ads that this build asks its networks for.</summary>
public sealed record AdConfig(AdConfig.Order[] order, AdSize bannerSize = AdSize.None)
{
    /// <summary>The service that chooses among several networks, and the game's id there. Null if there's only one network.</summary>
    public string? mediation { get; init; }
    public string? mediationKey { get; init; }

    public string[] networks { get; init; } = [];

    /// <summary>
    /// An ad unit. The key tells the network where in the game the ad appears. Ad units without a key, with the key "none", or without a
    /// type are ignored.
    /// </summary>
    public sealed record Order(AdType adType, string primaryKey)
    {
        /// <summary>The network, and its own name for the ad unit.</summary>
        public string adNetwork { get; init; } = "";
        public string[] placementID { get; init; } = [];

        public bool IsInUse =>
            adType != AdType.NONE && primaryKey is { Length: > 0 } && !primaryKey.Equals("none", StringComparison.OrdinalIgnoreCase);
    }
}
