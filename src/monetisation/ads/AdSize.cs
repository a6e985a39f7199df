namespace Zephra;

/// <summary>The size of a banner. SmartBanner and AdaptiveBanner are as wide as the screen.</summary>
public enum AdSize { None, Banner, MediumRectangle, IABBanner, Leaderboard, SmartBanner, AdaptiveBanner }
