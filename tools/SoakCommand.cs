/*
 * Builds the "soak" command and its subcommands, which run long simulations, largely from random
 * seeds, and print what went wrong. Some go through AllCores.ForEach, which spreads the items over
 * processes and expects one line and a verdict for each. Others use Live, which runs the seeds one
 * after the other in this process and adds up the faults. Both return 0 if nothing was found, and
 * that result becomes the exit code. A printed seed can be passed as --seed to start from that
 * case again.
 */
using System.CommandLine;

namespace Zephra.Tools;

/// <summary>Soak tests, which take too long for the ordinary tests.</summary>
static class SoakCommand
{
    /// <summary>
    /// The help text of "physics" says ten million, so the two have to change together.
    /// </summary>
    const long BallSteps = 10_000_000;

    /// <summary>The name of the hidden command that runs the game for the "kills" test.</summary>
    internal const string Victim = "victim";

    /// <summary>The number of volleys for each random seed. A fault can be reproduced by its seed.</summary>
    const int Portion = 5_000;

    public static Command Create()
    {
        var physics = new Command("physics",
            "Moves balls ten million steps through boards that are hard on the physics, and checks where they are.");
        physics.SetAction(_ => PhysicsSoak.Run(Console.Out, BallSteps));

        var volleys = new Option<int>("--volleys") { Description = "The number of volleys.", DefaultValueFactory = _ => 1_000_000 };
        // One option object serves several commands. In their inner lambdas, the parameter seed
        // hides it and is the number of the current run.
        var seed = new Option<int>("--seed")
        {
            Description = "The first random seed. Each history, or a few thousand volleys, has one of its own.",
            DefaultValueFactory = _ => 1,
        };
        var play = new Command("play", "Plays wildly and looks for hangs, lost balls and blocks out of place.") { volleys, seed };
        play.SetAction(parsed =>
        {
            // Only whole portions are played: 1,000,000 volleys make 200 portions, and 12,000 make
            // 2, which leaves out 2,000. Fewer than 5,000 still make one full portion.
            int portions = Math.Max(1, parsed.GetValue(volleys) / Portion);
            // Each portion has the next seed: --seed 7 --volleys 15000 plays the seeds 7, 8 and 9.
            // If AllCores starts more processes, they get the same arguments, build this list
            // again and pick their items by index, so the list must come out the same in all of
            // them.
            return AllCores.ForEach([.. Enumerable.Range(parsed.GetValue(seed), portions)], seed =>
            {
                string? fault = new WildPlayer(seed).Play(Portion);
                return ($"seed {seed}: {fault ?? "good"}", fault == null);
            });
        });

        var frames = new Command("frames", "Plays every level in frames of different length and looks whether the balls fly the same way.");
        // The processes divide the files by index, too, so OwnFiles has to give the same order in
        // each. Otherwise one level could be played twice and another not at all.
        frames.SetAction(_ => AllCores.ForEach([.. LevelFolder.Names.SelectMany(name => new LevelFolder(name).OwnFiles)], file =>
        {
            string? fault = FrameSoak.FaultOf(LevelText.Read(File.ReadAllText(file)));
            return ($"{file}: {fault ?? "good"}", fault == null);
        }));

        var kills = new Option<int>("--kills") { Description = "How often a game is killed, in all.", DefaultValueFactory = _ => 1000 };
        var lanes = new Option<int>("--lanes") { Description = "How many games run at the same time.", DefaultValueFactory = _ => 4 };
        var kill = new Command("kills",
            "Kills the game while its player gets something, and counts what he has after the next start.") { kills, lanes };
        kill.SetAction(parsed => new KillSoak(parsed.GetValue(kills), parsed.GetValue(lanes), Console.WriteLine).Run());

        var histories = new Option<int>("--histories") { Description = "The number of histories to live.", DefaultValueFactory = _ => 20 };
        var length = new Option<int>("--days") { Description = "The number of days in each history.", DefaultValueFactory = _ => 365 };
        var days = new Command("days",
            "Lives a player's year at one computer, by turns at two, on journeys, and with wrong clocks, and compares what he has then.")
        { histories, length, seed };
        // A history with faults returns null for its line, so that Live prints the faults alone,
        // without "good".
        days.SetAction(parsed => Live(parsed.GetValue(seed), parsed.GetValue(histories), seed =>
        {
            var found = new DaysSoak(seed, parsed.GetValue(length)).Run();
            return (found.Count == 0 ? "good" : null, found);
        }));

        var changes = new Option<int>("--histories") { Description = "The number of histories to live.", DefaultValueFactory = _ => 1000 };
        var accounts = new Command("accounts",
            "Lets a player with two computers and two networks sign in and out, buy and be killed, and looks for what he has lost.")
            { changes, seed };
        // The sweep through the sign-in runs first, whatever --histories says, and its faults are
        // added to those of the random histories. The line is null here, so a history without
        // faults prints nothing.
        accounts.SetAction(parsed => SignInAndBeKilled() + Live(parsed.GetValue(seed), parsed.GetValue(changes), seed =>
        {
            using var soak = new AccountSoak(seed, steps: 40);
            return (null, soak.Run());
        }));

        var changing = new Option<int>("--histories") { Description = "The number of histories to live.", DefaultValueFactory = _ => 1000 };
        var saves = new Command("saves",
            "Lets a player go on at other computers while his game is open and requests are lost, and looks for what he hasn't given up.")
            { changing, seed };
        saves.SetAction(parsed => AllCores.ForEach([.. Enumerable.Range(parsed.GetValue(seed), parsed.GetValue(changing))], seed =>
        {
            // The soak lives for one history, and is disposed only after Report has made its text.
            using var soak = new SaveSoak(seed, steps: 20);
            return Report(seed, soak.Run());
        }));

        // A default belongs to its option object, so commands can share the name --histories and
        // still differ: 20 for "days", 10 here.
        var evenings = new Option<int>("--histories") { Description = "The number of evenings.", DefaultValueFactory = _ => 10 };
        var evening = new Command("evenings",
            "Lets players change between two computers with open games, while services fail, and looks for what they have lost.")
            { evenings, seed };
        evening.SetAction(parsed => AllCores.ForEach([.. Enumerable.Range(parsed.GetValue(seed), parsed.GetValue(evenings))], seed =>
        {
            using var soak = new EveningSoak(seed, changes: 12);
            return Report(seed, soak.Run());
        }));

        var visits = new Option<int>("--histories") { Description = "The number of histories to live.", DefaultValueFactory = _ => 300 };
        var cards = new Command("cards",
            "Lets a player tap, type and press Escape from card to card, whatever his network does, and looks where he can't go on.")
            { visits, seed };
        cards.SetAction(parsed => AllCores.ForEach([.. Enumerable.Range(parsed.GetValue(seed), parsed.GetValue(visits))], seed =>
        {
            string? fault = new CardSoak(seed).Run();
            return ($"seed {seed}: {fault ?? "good"}", fault == null);
        }));

        var players = new Option<int>("--players") { Description = "The number of players.", DefaultValueFactory = _ => 50 };
        var weeks = new Option<int>("--days") { Description = "How many days each of them plays.", DefaultValueFactory = _ => 21 };
        var news = new Command("news", "Lives players' weeks, and looks for prizes that wait.")
            { players, weeks, seed };
        // Unlike "days", this prints a line with or without faults: the prizes that the player
        // got, each with its value before its key.
        news.SetAction(parsed => Live(parsed.GetValue(seed), parsed.GetValue(players), seed =>
        {
            var soak = new NewsSoak(seed, parsed.GetValue(weeks));
            var found = soak.Run();
            return (string.Join(", ", soak.Got.Select(static prize => $"{prize.Value} {prize.Key}")), found);
        }));

        var clickers = new Option<int>("--players") { Description = "The number of players.", DefaultValueFactory = _ => 180 };
        var deeds = new Option<int>("--deeds") { Description = "How many things each of them does.", DefaultValueFactory = _ => 100 };
        var clicks = new Command("clicks", "Clicks again and again at whatever comes, and looks for what that has cost.")
            { clickers, deeds, seed };
        clicks.SetAction(parsed => AllCores.ForEach([.. Enumerable.Range(parsed.GetValue(seed), parsed.GetValue(clickers))], seed =>
        {
            var soak = new ClickSoak(seed, parsed.GetValue(deeds));
            var found = soak.Run();
            return ($"seed {seed}: {soak.Meant} clicks meant, {soak.Unmeant} not: {(found.Count == 0 ? "good" : string.Join("; ", found))}",
                found.Count == 0);
        }));

        var arguments = new Argument<string[]>("arguments");
        var victim = new Command(Victim) { arguments };
        // This keeps the command out of the help, but it can still be called by its name.
        victim.Hidden = true;
        victim.SetAction(parsed => KilledPlayer.Live(parsed.GetRequiredValue(arguments)));
        return new("soak", "Long tests with random players and random faults, too long for the test suite.")
        {
            physics, play, frames, kill, days, accounts, saves, evening, cards, news, clicks, victim,
        };
    }

    /// <summary>
    /// Kills the game after each frame of a sign-in, for both saves that the player can choose. Returns the number of faults.
    /// </summary>
    static int SignInAndBeKilled()
    {
        int faults = 0;
        foreach (bool isOther in (bool[])[false, true])
        {
            int frames = 0;
            // Kills one frame later in each round until Sweep returns true. The increment counts
            // that last round as well: if Sweep is first true at 3, the rounds 0 to 3 have run and
            // frames ends as 4, which is the number printed below.
            for (bool isOver = false; !isOver; frames++)
            {
                using var soak = new AccountSoak();
                isOver = soak.Sweep(isOther, frames, out var found);
                faults += found.Count;
                foreach (string fault in found) Console.WriteLine($"after {frames} frames: {fault}");
            }
            Console.WriteLine($"killed after each of {frames} frames");
        }
        return faults;
    }

    /// <summary>
    /// Joins the faults into one line, such as "seed 5: a; b", because AllCores reads one line from
    /// a process for each item. A line break in a fault, or a print to the console during the work,
    /// would shift the results of the items after it.
    /// </summary>
    static (string Line, bool IsGood) Report(int seed, IReadOnlyList<string> faults) =>
        ($"seed {seed}: {(faults.Count == 0 ? "good" : string.Join("; ", faults))}", faults.Count == 0);

    /// <summary>Simulates one player after the other, and prints the result and the faults of each. Returns the number of faults.</summary>
    static int Live(int first, int count, Func<int, (string? Line, IReadOnlyList<string> Faults)> life)
    {
        int faults = 0;
        // With first 7 and count 3, the seeds are 7, 8 and 9; a count of 0 runs none and returns
        // 0. The sum is of faults, not of seeds, so one history with three faults adds 3.
        foreach (int seed in Enumerable.Range(first, count))
        {
            var (line, found) = life(seed);
            faults += found.Count;
            if (line != null) Console.WriteLine($"seed {seed}: {line}");
            foreach (string fault in found) Console.WriteLine(fault);
        }
        return faults;
    }
}
