using System.Diagnostics;

namespace Zephra.Tools;

/// <summary>Records how long the players of a load test waited for each kind of request, and which requests were refused.</summary>
sealed class LoadAnswers
{
    readonly Dictionary<string, List<double>> waits = [];
    readonly Dictionary<string, int> refusals = [];
    long start = Stopwatch.GetTimestamp();

    public double Seconds => Stopwatch.GetElapsedTime(start).TotalSeconds;
    public int Refused => refusals.Values.Sum();

    public void Clear()
    {
        lock (waits) waits.Clear();
        start = Stopwatch.GetTimestamp();
    }

    /// <summary>Records the time that a request took, and the reason if it was refused; null if it was successful.</summary>
    public void Add(string what, TimeSpan wait, string? refusal)
    {
        lock (waits)
        {
            if (!waits.TryGetValue(what, out var all)) waits[what] = all = [];
            all.Add(wait.TotalMilliseconds);
            if (refusal != null) refusals[$"{what}: {refusal}"] = refusals.GetValueOrDefault($"{what}: {refusal}") + 1;
        }
    }

    public void Print(TextWriter output)
    {
        output.WriteLine($"{"",-12} {"answers",7} {"median",7} {"95 %",7} {"longest",7} ms");
        foreach (var (what, all) in waits.Append(new("all", [.. waits.Values.SelectMany(all => all)])))
        {
            all.Sort();
            output.WriteLine($"{what,-12} {all.Count,7} {all[all.Count / 2],7:0} {all[all.Count * 95 / 100],7:0} {all[^1],7:0}");
        }
        output.WriteLine($"{"refused",-12} {Refused,7}");
        foreach (var (refusal, count) in refusals) output.WriteLine($"{count} times {refusal}");
    }
}
