namespace Zephra;

/// What this build of the game asks its network for.
public sealed record AdConfig(AdConfig.Order[] order, AdSize bannerSize = AdSize.None)
{
    /// The key says for which place in the game; "none" leaves it out.
    public sealed record Order(AdType adType, string primaryKey);
}
