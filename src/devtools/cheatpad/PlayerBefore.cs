namespace Zephra;

/// Remembers the player and the time as they were before a developer's first change, for the way back.
static class PlayerBefore
{
    static IReadOnlyDictionary<string, object>? kept;
    static TimeSpan wallMovedBy;

    static PlayerBefore() => World.Emptied += static () => kept = null;

    public static bool IsKnown => kept != null;

    public static void Change(Action change)
    {
        if (!IsKnown)
        {
            Wallet.Save();
            (kept, wallMovedBy) = (Preferences.Copy(), Clock.WallMovedBy);
        }
        change();
    }

    public static void GoBack()
    {
        if (kept == null) return;
        Preferences.Restore(kept);
        Preferences.Save();
        kept = null;
        WorldTime.Add(wallMovedBy - Clock.WallMovedBy);
        StartAnew();
    }

    /// Everybody looks again at what the player has.
    public static void StartAnew()
    {
        PlayerState.Forget();
        CheatPadManager.CloseCheatPad();
        Scenes.Load("play");
    }
}
