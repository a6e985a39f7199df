namespace Zephra;

/// <summary>For developers: opens the race, adds a point to the player's score, and runs a whole race in two minutes.</summary>
static class RaceCheats
{
    /// <summary>The factor for the time: a day takes two minutes.</summary>
    const double Speed = 720;

    public static void Add() => CheatPadManager.AddCheatButtons("Space Race",
        ("Open it", () => Travel.Change(() => Travel.ToLevel(Opening.Race.Level))),
        ("SpaceRace Progress 1 UP", () => TolvarRaceHelper.SubmitAsync().Forget()),
        ("A day in two minutes", () => Travel.Change(() => Travel.To(ServerTimeManager.UtcNow, Speed))));
}
