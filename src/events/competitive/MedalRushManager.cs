namespace Zephra;

/// The streak of cleared levels that earns gifts. No medal rush is running yet, so nothing counts.
public static class MedalRushManager
{
    public static bool CanPlayEvent() => false;
    public static bool IsShowCurrentMedalPopup() => false;

    /// Cleared levels in a row.
    public static int MedalRushCount { get; internal set; }

    public static void StartLevel() { }
    public static void EndLevel() { }
    public static void IncreaseMedalCount() { }
    public static void ResetMedalCount() { }
}
