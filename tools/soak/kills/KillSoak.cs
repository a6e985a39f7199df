/*
 * Runs several lanes side by side, each with a player folder that lives through a chain of killed
 * processes. In a round, a new `KilledGame` first finishes the claim of the round before and lists
 * what's owned, which `Check` compares with the sum kept in `Play`. Then it announces the next
 * goods, and a random moment later its disposal kills it. The lanes share the countdown `left`
 * and, under a lock, the `table` of results.
 */
using System.Diagnostics;
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Zephra.Tools;

/// <summary>Kills the game while its player takes something, starts it again, and checks what they own.</summary>
sealed class KillSoak(int kills, int lanes, Action<string> tell)
{
    const int KillsPerReport = 100;

    /// <summary>The longest time between the player's last step to take something and the kill.</summary>
    const double MaxDelaySeconds = 0.6;

    /// <summary>In one of this many rounds, on average, the game is also killed while it starts.</summary>
    const int StartShare = 10;

    const string AtTheStart = "start";

    readonly Dictionary<string, (int Kills, int Faults)> table =
        Claim.All.Select(claim => claim.Name).Append(AtTheStart).ToDictionary(name => name, _ => (0, 0));

    int left = kills;

    /// <summary>Returns the number of kills after which the player had too much or too little.</summary>
    public int Run()
    {
        // The query is lazy: the tasks start when the next line spreads it into an array.
        var games = Enumerable.Range(0, lanes).Select(lane => Task.Factory.StartNew(() => Play(lane), TaskCreationOptions.LongRunning));
        Task.WaitAll([.. games]);
        Report();
        return table.Values.Sum(row => row.Faults);
    }

    void Report() => tell(string.Join('\n', table.Select(row => $"{row.Key,-14}{row.Value.Kills,5} kills, {row.Value.Faults} wrong")));

    void Play(int lane)
    {
        var random = new Random(lane);
        string folder = Directory.CreateTempSubdirectory("zephra-kills").FullName, last = "";
        var now = new DateTime(2026, 5, 4, 12, 0, 0, DateTimeKind.Utc);
        Dictionary<string, int>? expected = null;
        double startSeconds = 0;
        // The lanes draw from one countdown, so together they play exactly `kills` rounds. Their
        // first turns are spread over the claims: 12 claims and 4 lanes would give 0, 3, 6 and 9.
        for (int turn = lane * Claim.All.Length / lanes; Interlocked.Decrement(ref left) >= 0; turn++)
        {
            if (expected != null && random.Next(StartShare) == 0)
            {
                using (new KilledGame(folder, now, last, "")) Thread.Sleep(TimeSpan.FromSeconds(startSeconds * random.NextDouble()));
                // No fault can be known yet: damage from this kill shows in the `Check` below, in
                // the row of `last`.
                Note(AtTheStart, null);
            }
            string next = Claim.All[turn % Claim.All.Length].Name;
            var start = Stopwatch.StartNew();
            using var game = new KilledGame(folder, now, last, next);
            expected = Check(game, last, expected);
            startSeconds = start.Elapsed.TotalSeconds;
            if (game.Hear(KilledPlayer.Takes) is { } taken)
            {
                Thread.Sleep(TimeSpan.FromSeconds(MaxDelaySeconds * random.NextDouble()));
                string[] parts = taken.Split(' ', 2);
                now = DateTime.Parse(parts[0], CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind);
                // The goods count as owned even if the kill comes before they're taken, because
                // the next process is told `last` and finishes that claim. With 100 coins owned
                // and 50 announced, 150 are expected.
                foreach (var goods in JArray.Parse(parts[1]).Select(goods => (Id: (string)goods[0]!, Count: (int)goods[1]!)))
                    expected[goods.Id] = expected.GetValueOrDefault(goods.Id) + goods.Count;
                last = next;
            }
            else
            {
                Note(next, $"{next} can't be offered: {game.Errors}");
                last = "";
                expected = null;
            }
        }
        // The loop leaves the lane's latest claim unchecked, so one more start, without a next
        // claim, checks it.
        using (var game = new KilledGame(folder, now, last, "")) Check(game, last, expected);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Checks what the player owns after a kill, and returns it.</summary>
    Dictionary<string, int> Check(KilledGame game, string last, Dictionary<string, int>? expected)
    {
        string? text = game.Hear(KilledPlayer.Owns);
        var owned = text == null ? [] : Wallet.Parse(text).ToDictionary(item => item.Id, item => item.Count);
        // `last` is empty exactly when `expected` is null: at the beginning and after a claim that
        // couldn't be offered. What's owned then becomes the new base.
        if (last == "") return owned;
        string difference = string.Join(", ", owned.Where(item => item.Value != expected!.GetValueOrDefault(item.Key))
            .Select(item => $"{item.Value - expected!.GetValueOrDefault(item.Key):+0;-0} {item.Key}"));
        Note(last, text == null ? $"{last}: the game doesn't come back: {game.Errors}" : difference != "" ? $"{last}: {difference}" : null);
        return owned;
    }

    void Note(string claim, string? fault)
    {
        lock (table)
        {
            table[claim] = (table[claim].Kills + 1, table[claim].Faults + (fault == null ? 0 : 1));
            if (fault != null) tell(fault);
            if (table.Values.Sum(row => row.Kills) % KillsPerReport == 0) Report();
        }
    }
}
