namespace Zephra;

/// A place in the game that may have an advertisement, when so many seconds have passed since the last one.
public sealed record InterstitialZone(string Name, InterstitialZone.WHEN When, int Interval)
{
    /// The player goes there, or leaves.
    public enum WHEN { NONE, IN, OUT }
}
