namespace Zephra;

/// Moves the whole world to another time: the services at home, which begin and end events, and the game.
static class WorldTime
{
    sealed record SetClock(DateTime utcNow) : JsonCall<object>("developer", "/clock");

    public static void Add(TimeSpan time) => MoveTo(ServerTimeManager.UtcNow + time).Forget();

    /// To what the computer's clock says.
    public static void GoBack() => MoveTo(Clock.UtcNow - Clock.WallMovedBy).Forget();

    public static async Task MoveTo(DateTime utcNow)
    {
        Clock.MoveWall(utcNow - Clock.UtcNow);
        ServerTime.Instance.Set(utcNow);
        await Server.Ask(new SetClock(utcNow));
    }
}
