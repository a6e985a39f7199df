namespace Zephra;

/// <summary>For developers: to the race, through levels, and through a whole race in two minutes.</summary>
static class RaceCheats
{
    /// <summary>A day in two minutes.</summary>
    const double Speed = 720;

    public static void Add() => CheatPadManager.AddCheatButtons("Space Race",
        ("Open it", static () => Travel.Change(static () => Travel.ToLevel(Opening.Race.Level))),
        ("SpaceRace Progress 1 UP", static () => TolvarRaceHelper.SubmitAsync().Forget()),
        ("A day in two minutes", static () => Travel.Change(static () => Travel.To(ServerTimeManager.UtcNow, Speed))));
}
