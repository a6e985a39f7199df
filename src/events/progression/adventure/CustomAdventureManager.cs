namespace Zephra;

/// The weekend adventure. None is running yet.
public static class CustomAdventureManager
{
    /// Stages cleared in a row.
    public static int ClearCount => 0;

    /// At the start, when a weekend may have passed.
    public static void Init() { }

    /// The stage was cleared, or everything begins anew.
    public static void SetResult(bool isClear) { }

    /// Of what breaks on the first stage.
    public static string GetEffectColor() => "#929292";
}
