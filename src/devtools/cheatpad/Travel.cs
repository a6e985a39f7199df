namespace Zephra;

/// <summary>Takes developers to another day or another level, and back to how everything was before their first change.</summary>
public static class Travel
{
    sealed record SetClock(DateTime utcNow, double speed) : JsonCall<object>("developer", "/clock");

    static readonly PerWorld<IReadOnlyDictionary<string, object>?> kept = new();
    static TimeSpan wallMovedBefore;

    static ref IReadOnlyDictionary<string, object>? before => ref kept.Value;

    public static bool CanGoBack => before != null;

    /// <summary>Whatever the pad changes goes through here.</summary>
    public static void Change(Action change)
    {
        if (before == null)
        {
            Wallet.Save();
            (before, wallMovedBefore) = (Preferences.Copy(), Clock.WallMovedBy);
        }
        change();
    }

    public static void GoBack()
    {
        if (before == null) return;
        StartAnew(static () =>
        {
            DeviceSettings.PutBack(before);
            Preferences.Save();
            before = null;
            By(wallMovedBefore - Clock.WallMovedBy);
        });
    }

    // ---- To another time ----

    /// <summary>
    /// The whole world goes along: the services at home, which begin and end events, and the game. From then on it goes so many times as
    /// fast.
    /// </summary>
    public static void To(DateTime utcNow, double speed = 1)
    {
        Clock.MoveWall(utcNow - Clock.UtcNow);
        ServerTime.Instance.Set(utcNow, speed);
        Server.Ask(new SetClock(utcNow, speed)).Forget();
    }

    public static void By(TimeSpan time) => To(ServerTimeManager.UtcNow + time);

    /// <summary>To shortly before or after the end of what goes on for so long yet. What isn't on has no end.</summary>
    public static void ToEnd(TimeSpan rest, TimeSpan later)
    {
        if (rest > TimeSpan.Zero) By(rest + later);
    }

    /// <summary>Back to the time that the computer's clock says.</summary>
    public static void ToNow() => To(Clock.UtcNow - Clock.WallMovedBy);

    // ---- To another level ----

    /// <summary>From 1. As if the player had cleared all before it with three stars, and none from there on.</summary>
    public static void ToLevel(int number) => StartAnew(() =>
    {
        var levels = Root.Data.pack.levelRecords;
        number = Math.Clamp(number, 1, levels.Count);
        for (int i = 0; i < levels.Count; i++)
        {
            bool isClear = i < number - 1;
            if (levels[i].record.isClear == isClear) continue;
            levels[i].record.isClear = levels[i].record.isClearAnimation = isClear;
            levels[i].record.starCount = isClear ? 3 : 0;
            levels[i].SaveContext();
        }
        Root.Data.gameData.record.currentLevelIndex = number - 1;
        Root.Data.gameData.SaveContext();
    });

    /// <summary>
    /// All parts of the game look again at what the player has, from the lobby on. A page may keep something when it's left, so that comes
    /// before the change.
    /// </summary>
    public static void StartAnew(Action? change = null)
    {
        PageManager.Clear();
        change?.Invoke();
        PlayerState.Forget();
        CheatPadManager.CloseCheatPad();
        Scenes.Load("play");
    }
}
