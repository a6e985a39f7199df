namespace Zephra;

/// <summary>Takes developers to another day or level, and back to how everything was before their first change.</summary>
public static class Travel
{
    sealed record SetClock(DateTime utcNow, double speed) : JsonCall<object>("developer", "/clock");

    static readonly PerRun<IReadOnlyDictionary<string, object>?> kept = new();
    static TimeSpan wallMovedBefore;

    static ref IReadOnlyDictionary<string, object>? before => ref kept.Value;

    public static bool CanGoBack => before != null;

    /// <summary>
    /// Makes a change, and saves everything before the first one, so that the developer can go back. All of the pad's changes go through
    /// here.
    /// </summary>
    public static void Change(Action change)
    {
        if (before == null)
        {
            Wallet.Save();
            before = Preferences.Copy();
            wallMovedBefore = Clock.WallMovedBy;
        }
        change();
    }

    public static void GoBack()
    {
        if (before == null) return;
        StartAnew(() =>
        {
            DeviceSettings.PutBack(before);
            Preferences.Save();
            before = null;
            By(wallMovedBefore - Clock.WallMovedBy);
        });
    }

    // ---- To another time ----

    /// <summary>
    /// Sets the game's clock and that of its services, which begin and end events. From then on, the services' clock runs at this speed.
    /// </summary>
    public static void To(DateTime utcNow, double speed = 1)
    {
        Clock.MoveWall(utcNow - Clock.UtcNow);
        ServerTime.Instance.Set(utcNow, speed);
        SetServices(utcNow, speed).Forget();
    }

    /// <summary>Sets the services' clock. Shared services only accept this with their developer key.</summary>
    static async Task SetServices(DateTime utcNow, double speed)
    {
        string? key = Environment.GetEnvironmentVariable("ZEPHRA_DEVELOPER_KEY");
        if ((await Server.Ask(new SetClock(utcNow, speed) { SessionKey = key })).Trouble == Trouble.Damaged)
            MachineCheats.ShowOutcome("The services keep their time. If they're shared, ZEPHRA_DEVELOPER_KEY must be their key.");
    }

    public static void By(TimeSpan time) => To(ServerTimeManager.UtcNow + time);

    /// <summary>
    /// Moves the time to shortly before or after the end of an event or offer. `rest` is the time until this end. `later` is the time from
    /// the end to the new time, and negative if the new time is before the end. If the end has passed already, nothing happens.
    /// </summary>
    public static void ToEnd(TimeSpan rest, TimeSpan later)
    {
        if (rest > TimeSpan.Zero) By(rest + later);
    }

    /// <summary>Goes back to the time of the computer's clock.</summary>
    public static void ToNow() => To(Clock.UtcNow - Clock.WallMovedBy);

    // ---- To another level ----

    /// <summary>
    /// Takes the player to a main level, counted from 1. Afterwards, only the levels before it are cleared. Newly cleared levels get three
    /// stars.
    /// </summary>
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
    /// Begins again at the lobby, so that all parts of the game read the player's data anew. A page may save something when it's left, so
    /// it's left before the change is made.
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
