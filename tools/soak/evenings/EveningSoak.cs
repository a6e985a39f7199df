using Zephra.Backends;

namespace Zephra.Tools;

/// <summary>
/// Simulates a player's evening at two computers, on both of which the game stays open. He changes between them at any time. If he has to
/// choose a save, he keeps the one in which he has got further. He mustn't lose a level or a ruby, nor be asked twice.
/// </summary>
public sealed class EveningSoak(int seed, int changes) : IDisposable
{
    readonly Random dice = new(seed);
    readonly string folder = Directory.CreateTempSubdirectory("zephra-evening").FullName;
    readonly List<string> history = [], faults = [];

    /// <summary>Returns a line for each fault. Ends at the first change of computers that has any.</summary>
    public IReadOnlyList<string> Run()
    {
        var services = Task.Run(() => Backend.Start(Path.Combine(folder, "services"), port: 0)).Result;
        using OpenGame first = new(Path.Combine(folder, "1"), services.Address), second = new(Path.Combine(folder, "2"), services.Address);
        first.Do("sign in");
        var (here, there, last) = (second, first, second.Do("sign in"));
        for (int i = 0; i < changes && faults.Count == 0; i++)
        {
            string leaves = Any("calm", "open card", "open settings", "begin level");
            here.Do(leaves);
            var left = here.Do("wait", dice.Next(5, 300));
            (here, there) = (there, here);
            var found = here.Do("wait", left.Seconds - here.Do("look").Seconds);
            history.Add($"{leaves}, goes to the other computer after {left.Seconds - last.Seconds:0} s");
            if (dice.Next(3) == 0)
            {
                history.Add("has no network at first");
                services.Faults[""] = Fault.Cut;
                here.Do("move");
                here.Do("wait", dice.Next(1, 10));
                services.Faults.Mend();
            }
            here.Do("move");
            if (dice.Next(2) == 0) here.Do("calm");
            int wins = dice.Next(0, 3), rubies = wins * 10; // sometimes he only looks at the game
            for (int win = 0; win < wins; win++) here.Do("win");
            if (wins > 0) here.Do("get rubies", rubies);
            history.Add($"clears {wins}, gets {rubies} rubies");
            var now = here.Do("calm");
            if (now.Questions > found.Questions + 1) faults.Add($"{now.Questions - found.Questions} questions");
            if (wins == 0)
            {
                last = last with { Seconds = now.Seconds }; // he may have left before the question came
                continue;
            }
            if (now.Level < last.Level + wins) faults.Add($"level {now.Level} in place of {last.Level + wins}");
            if (now.Rubies < last.Rubies + rubies) faults.Add($"{now.Rubies} rubies in place of {last.Rubies + rubies}");
            last = now;
        }
        services.End();
        return [.. faults.Select(fault => $"seed {seed}: {fault} after: {string.Join("; ", history)}")];
    }

    string Any(params string[] deeds) => deeds[dice.Next(deeds.Length)];

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
