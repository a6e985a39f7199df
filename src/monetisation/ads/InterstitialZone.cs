namespace Zephra;

/// <summary>A place in the game that may have an advertisement, when so many seconds have passed since the last one.</summary>
public sealed record InterstitialZone(string Name, InterstitialZone.WHEN When, int Interval)
{
    /// <summary>Whether it comes as the player goes there or as he leaves.</summary>
    public enum WHEN { NONE, IN, OUT }
}
