using Zephra.Tools;

namespace Zephra.Game.Tests;

/// <summary>
/// Draws a random history of days, some of them offline, and plays it four times: on one computer, by turns on two, on journeys, and with
/// additional starts while the clock is wrong. Each time, the player must have the same at the end.
/// </summary>
sealed class DaysSoak(int seed, int days)
{
    /// <summary>A Monday on which no event begins.</summary>
    static readonly DateTime begin = new(2026, 11, 9, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// The sum of all daily rewards. They repeat, and a day that was rewarded too early or too late shifts them, so the number of rubies
    /// may differ by this sum.
    /// </summary>
    static readonly int daily = Daily7RewardManager.RewardCoins.Sum();

    /// <summary>The errors of wrong clocks, in days.</summary>
    static readonly int[] errors = [-1000, -365, -30, -20, -7, -2, -1, 1, 2, 7, 12, 30, 90, 365, 2000];

    /// <summary>Time zones that have the same date at all hours at which the player comes.</summary>
    static readonly string[] zones = ["Europe/London", "America/Los_Angeles", "America/New_York", "Asia/Dubai"];

    sealed record Visit(DateTime Now, int Computer, int Plan, bool IsClockWrong = false, bool IsOffline = false, int Zone = 0);

    sealed record End(Dictionary<string, int> Wealth, string State);

    /// <summary>Returns a line for each difference.</summary>
    public IReadOnlyList<string> Run()
    {
        var random = new Random(seed);
        List<Visit> plain = [], turns = [], journeys = [], wrong = [];
        for (double day = 0; day < days; day += random.Next(12) == 0 ? random.Next(2, 20) : 1)
        {
            bool wasOffline = plain.LastOrDefault()?.IsOffline == true;
            var visit = new Visit(begin.AddDays(day).AddHours(random.Next(-3, 8)), 1, random.Next(),
                IsOffline: plain.Count > 0 && random.Next(wasOffline ? 2 : 10) == 0);
            // If the services don't know the last day yet, the player has to go on at the same computer.
            int computer = visit.IsOffline || wasOffline ? turns[^1].Computer : random.Next(1, 3);
            // There's no wrong clock while the player is offline: nothing would correct the rewards given under it.
            if (plain.Count > 0 && !visit.IsOffline && random.Next(8) == 0)
                wrong.Add(visit with { Now = visit.Now.AddDays(errors[random.Next(errors.Length)]), IsClockWrong = true });
            plain.Add(visit);
            turns.Add(visit with { Computer = computer });
            journeys.Add(visit with { Zone = random.Next(3) == 0 ? random.Next(zones.Length) : journeys.LastOrDefault()?.Zone ?? 0 });
            wrong.Add(visit);
        }
        var last = new Visit(plain[^1].Now.AddDays(1), 1, 1);
        var expected = Live(plain, last, out _);
        return
        [
            .. Compare("two computers", expected, Live(turns, last with { Computer = turns[^1].Computer }, out _), []),
            .. Compare("journeys", expected, Live(journeys, last, out _), [], hasOtherRush: true),
            .. Compare("wrong clocks", expected, Live(wrong, last, out var given), given, hasOtherRush: true),
        ];
    }

    /// <summary>
    /// Plays all visits. Returns what the player has at the end, and the items given under wrong clocks: these don't come again later.
    /// </summary>
    static End Live(List<Visit> visits, Visit last, out Dictionary<string, int> given)
    {
        given = [];
        using var player = new SoakPlayer();
        foreach (var visit in visits.Append(last))
        {
            var before = visit.IsClockWrong ? SoakPlayer.Wealth : [];
            Stage.TravelTo(zones[visit.Zone]);
            player.Visit(visit.Computer, visit.Now, visit.Plan, visit.IsClockWrong, visit.IsOffline);
            foreach (var (id, count) in before) given[id] = given.GetValueOrDefault(id) + SoakPlayer.Wealth[id] - count;
        }
        return new(SoakPlayer.Wealth, SoakPlayer.State);
    }

    /// <summary>
    /// Compares the ends of two histories. What was given under a wrong clock may be there in addition. The medal rush may differ: it lasts
    /// for two days from a visit, and this may be a visit under a wrong clock. Also, the first rush begins in the evening of the player's
    /// time zone.
    /// </summary>
    IEnumerable<string> Compare(string what, End expected, End lived, Dictionary<string, int> given, bool hasOtherRush = false)
    {
        foreach (var (id, count) in expected.Wealth)
        {
            int shift = id == "coin" ? daily : 0, has = lived.Wealth[id];
            int most = count + given.GetValueOrDefault(id) + shift;
            if (has < count - shift || has > most) yield return $"seed {seed}, {what}: {has} {id} instead of {count}";
        }
        foreach (var (one, other) in expected.State.Split('\n').Zip(lived.State.Split('\n')))
            if (one != other && !(hasOtherRush && one.StartsWith("medals")))
                yield return $"seed {seed}, {what}: \"{other}\" instead of \"{one}\"";
    }
}
