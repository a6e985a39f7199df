namespace Zephra;

/// <summary>What this build of the game asks its network for.</summary>
public sealed record AdConfig(AdConfig.Order[] order, AdSize bannerSize = AdSize.None)
{
    /// <summary>Who chooses among several networks, and as whom he knows the game; none where there's only one.</summary>
    public string? mediation { get; init; }
    public string? mediationKey { get; init; }

    public string[] networks { get; init; } = [];

    /// <summary>The key says for which place in the game. Without one, with "none", or without a type it's left out.</summary>
    public sealed record Order(AdType adType, string primaryKey)
    {
        /// <summary>Who is asked, and what he calls the place in his own lists.</summary>
        public string adNetwork { get; init; } = "";
        public string[] placementID { get; init; } = [];

        public bool IsInUse =>
            adType != AdType.NONE && primaryKey is { Length: > 0 } && !primaryKey.Equals("none", StringComparison.OrdinalIgnoreCase);
    }
}
