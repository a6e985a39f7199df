namespace Zephra;

/// <summary>For developers: moves the time to a ranking, or past its end.</summary>
static class StarLeagueCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Star League",
        ("Next Monday", () => GoTo(DayOfWeek.Monday)),
        ("One more star", () => Travel.Change(() => StarLeagueManager.CollectStars(1))),
        ("To the result", () => GoTo(DayOfWeek.Wednesday)));

    /// <summary>Moves the time to the next date with this day of the week, at noon in Pacific time.</summary>
    static void GoTo(DayOfWeek day)
    {
        var now = ServerTimeManager.PacificNow;
        int days = ((int)day - (int)now.DayOfWeek + 6) % 7 + 1;
        Travel.By(now.Date.AddDays(days).AddHours(12) - now);
        if (!Opening.StarLeague.IsReached) Travel.ToLevel(Opening.StarLeague.Level);
        else Travel.StartAnew();
    }
}
