namespace Zephra;

/// <summary>For developers: opens the race, adds a point to the player's score, and runs a whole race in two minutes.</summary>
static class RaceCheats
{
    /// <summary>The factor for the time: a day takes two minutes.</summary>
    const double Speed = 720;

    public static void Add() => CheatPadManager.AddCheatButtons("Space Race",
        ("Open it", static () => Travel.Change(static () => Travel.ToLevel(Opening.Race.Level))),
        ("SpaceRace Progress 1 UP", static () => TolvarRaceHelper.SubmitAsync().Forget()),
        ("A day in two minutes", static () => Travel.Change(static () => Travel.To(ServerTimeManager.UtcNow, Speed))));
}
