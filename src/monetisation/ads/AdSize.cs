namespace Zephra;

/// <summary>How high a banner is. The last two are as wide as the screen.</summary>
public enum AdSize { None, Banner, MediumRectangle, IABBanner, Leaderboard, SmartBanner, AdaptiveBanner }
