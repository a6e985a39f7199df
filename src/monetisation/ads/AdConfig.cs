namespace Zephra;

/// <summary>What this build of the game asks its network for.</summary>
public sealed record AdConfig(AdConfig.Order[] order, AdSize bannerSize = AdSize.None)
{
    /// <summary>The key says for which place in the game. Without one, with "none", or without a type it's left out.</summary>
    public sealed record Order(AdType adType, string primaryKey)
    {
        public bool IsInUse =>
            adType != AdType.NONE && primaryKey is { Length: > 0 } && !primaryKey.Equals("none", StringComparison.OrdinalIgnoreCase);
    }
}
