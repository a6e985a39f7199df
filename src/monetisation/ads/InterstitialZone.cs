namespace Zephra;

/// <summary>A place in the game that may have an advertisement, when so many seconds have passed since the last one.</summary>
public sealed record InterstitialZone(string Name, InterstitialZone.WHEN When, int Interval)
{
    /// <summary>The player goes there, or leaves.</summary>
    public enum WHEN { NONE, IN, OUT }
}
