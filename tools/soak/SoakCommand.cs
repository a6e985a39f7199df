/*
 * Builds the `soak` command with its subcommands, each of which pairs its options with an action
 * that starts one kind of simulation. The tests `play`, `saves` and `cards` go through Simulate,
 * which turns a range of seeds into one history each and prints a line for each seed. `clicks`
 * spreads its seeds over AllCores by itself, while `physics` and `kills` take no seed and hand
 * over to a class of their own. Nothing is simulated while the commands are built; the actions
 * read their options only when a command is invoked.
 */
using System.CommandLine;

namespace Zephra.Tools;

/// <summary>Soak tests, which take too long for the ordinary tests.</summary>
static class SoakCommand
{
    /// <summary>The name of the hidden command that runs the game for the "kills" test.</summary>
    public const string Victim = "victim";

    /// <summary>
    /// The description of `physics` spells this number out as ten million, so the two have to
    /// change together.
    /// </summary>
    const long BallSteps = 10_000_000;

    /// <summary>The number of volleys for each random seed. A fault can be reproduced by its seed.</summary>
    const int VolleysPerSeed = 5_000;

    public static Command Create()
    {
        var physics = new Command("physics",
            "Moves balls ten million steps through boards that are hard on the physics, and checks where they are.");
        physics.SetAction(_ => PhysicsSoak.Run(Console.Out, BallSteps));

        var volleys = new Option<int>("--volleys") { Description = "The number of volleys.", DefaultValueFactory = _ => 1_000_000 };
        // One option object serves `play`, `saves`, `cards` and `clicks`, so a change to its
        // default or text reaches all four.
        var firstSeed = new Option<int>("--seed")
        {
            Description = "The first random seed. Each history, or a few thousand volleys, has one of its own.",
            DefaultValueFactory = _ => 1,
        };
        var play = new Command("play", "Plays wildly and looks for hangs, lost balls and blocks out of place.") { volleys, firstSeed };
        // The division drops the remainder: 12,000 volleys give 2 seeds and thus 10,000 volleys.
        // Below 5,000, Math.Max still leaves one seed, which plays its full 5,000.
        play.SetAction(parsed => Simulate(parsed.GetValue(firstSeed), Math.Max(1, parsed.GetValue(volleys) / VolleysPerSeed),
            seed => new WildPlayer(seed).Play(VolleysPerSeed)));

        var killCount = new Option<int>("--kills") { Description = "How often a game is killed, in all.", DefaultValueFactory = _ => 1000 };
        var lanes = new Option<int>("--lanes") { Description = "How many games run at the same time.", DefaultValueFactory = _ => 4 };
        var kills = new Command("kills", "Kills the game while its player gets something, and counts what is left at the next start.")
        {
            killCount, lanes,
        };
        // Any result other than 0 becomes exit code 1, because some systems keep only the low byte
        // of an exit code, and 256 would then look like success.
        kills.SetAction(parsed => new KillSoak(parsed.GetValue(killCount), parsed.GetValue(lanes), Console.WriteLine).Run() == 0 ? 0 : 1);

        var saveHistories = new Option<int>("--histories") { Description = "The number of histories.", DefaultValueFactory = _ => 1000 };
        var saves = new Command("saves",
            "Lets players change computers while their game is open and requests are lost, and looks for what they lose unasked.")
        {
            saveHistories, firstSeed,
        };
        saves.SetAction(parsed => Simulate(parsed.GetValue(firstSeed), parsed.GetValue(saveHistories),
            seed => new SaveSoak(seed, steps: 20).Run()));

        // Shares its name with the option of `saves` but is a separate object, since the default
        // here is 300 instead of 1000.
        var cardHistories = new Option<int>("--histories") { Description = "The number of histories.", DefaultValueFactory = _ => 300 };
        var cards = new Command("cards",
            "Lets a player tap, type and press Escape from card to card, whatever the network does, and looks where the player gets stuck.")
        {
            cardHistories, firstSeed,
        };
        cards.SetAction(parsed => Simulate(parsed.GetValue(firstSeed), parsed.GetValue(cardHistories), seed => new CardSoak(seed).Run()));

        var players = new Option<int>("--players") { Description = "The number of players.", DefaultValueFactory = _ => 180 };
        var deeds = new Option<int>("--deeds") { Description = "How many things each of them does.", DefaultValueFactory = _ => 100 };
        var clicks = new Command("clicks", "Clicks again and again at whatever comes, and looks for what that has cost.")
        {
            players, deeds, firstSeed,
        };
        // Simulate doesn't fit here, as its line holds only a fault or "good", whereas this one
        // also gives the click counts of a good run.
        clicks.SetAction(parsed => AllCores.ForEach([.. Enumerable.Range(parsed.GetValue(firstSeed), parsed.GetValue(players))], seed =>
        {
            var soak = new ClickSoak(seed, parsed.GetValue(deeds));
            var found = soak.Run();
            return ($"seed {seed}: {soak.Meant} clicks meant, {soak.Unmeant} not: {(found.Count == 0 ? "good" : string.Join("; ", found))}",
                found.Count == 0);
        }));

        var arguments = new Argument<string[]>("arguments");
        var victim = new Command(Victim) { arguments };
        // Hidden only from the help: the command can still be invoked by its name.
        victim.Hidden = true;
        victim.SetAction(parsed => KilledPlayer.Live(parsed.GetRequiredValue(arguments)));
        return new("soak", "Long tests with random players and random faults, too long for the test suite.")
        {
            physics, play, kills, saves, cards, clicks, victim,
        };
    }

    /// <summary>Simulates a history for each random seed, on all cores. Prints its fault, or that it was good.</summary>
    static int Simulate(int firstSeed, int count, Func<int, string?> faultOf) =>
        AllCores.ForEach([.. Enumerable.Range(firstSeed, count)], seed =>
        {
            // Null means that no fault was found. To repeat seed 37 of `saves` alone, pass `--seed
            // 37 --histories 1`, as the range then holds just that seed.
            string? fault = faultOf(seed);
            return ($"seed {seed}: {fault ?? "good"}", fault == null);
        });
}
