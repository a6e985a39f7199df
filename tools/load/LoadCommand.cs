/*
 * Defines the "load" command and runs its test. Run starts the services, logs all players in, lets
 * them play at the same time, and prints the waiting times and what the services needed. All
 * players share one LoadAnswers, whose count of refusals decides the exit code.
 */
using System.CommandLine;

namespace Zephra.Tools;

/// <summary>A load test: many players at once, on services that run as a program of their own.</summary>
static class LoadCommand
{
    public static Command Create()
    {
        var players = new Option<int>("--players") { Description = "The number of players.", DefaultValueFactory = _ => 1000 };
        var seconds = new Option<int>("--seconds")
        {
            Description = "How many seconds they play, once all have logged in.", DefaultValueFactory = _ => 60,
        };
        var command = new Command("load", "Lets many players chat, race, save and look at the leaderboards; run it with -c Release.")
        {
            players, seconds,
        };
        command.SetAction((parsed, _) => Run(parsed.GetValue(players), parsed.GetValue(seconds)));
        return command;
    }

    static async Task<int> Run(int count, int seconds)
    {
        using var services = await LoneServices.Start();
        var answers = new LoadAnswers();
        // The array matters: a lazy sequence would create new players each time it's enumerated.
        var players = Enumerable.Range(0, count).Select(i => new LoadPlayer(services.Address, i, answers)).ToArray();
        try
        {
            await LoadPlayer.LogIn(players);
            Console.WriteLine($"{count} players have come in {answers.Seconds:0} s");
            // Forgets the waiting times of the login, but not its refusals, which still lead to
            // exit code 1.
            answers.Clear();
            await Task.WhenAll(players.Select(player => player.Play(TimeSpan.FromSeconds(seconds))));
            answers.Print(Console.Out);
            Console.WriteLine($"The services needed {services.Needs}");
            return answers.Refused == 0 ? 0 : 1;
        }
        finally
        {
            // Runs before the services are killed, as their using ends only after this block.
            foreach (var player in players) player.Dispose();
        }
    }
}
