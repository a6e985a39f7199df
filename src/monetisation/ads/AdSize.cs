namespace Zephra;

/// <summary>The size of a banner. The last two are as wide as the screen.</summary>
public enum AdSize { None, Banner, MediumRectangle, IABBanner, Leaderboard, SmartBanner, AdaptiveBanner }
