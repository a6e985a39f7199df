using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.Loader;

namespace Zephra.Tools;

/// <summary>
/// A game that runs while another one is open, too. Since the game keeps its values in static fields, each has a load context of its own,
/// and a thread of its own.
/// </summary>
sealed class OpenGame : IDisposable
{
    sealed class Context() : AssemblyLoadContext(null)
    {
        protected override Assembly? Load(AssemblyName name) => name.Name!.StartsWith("Zephra", StringComparison.Ordinal)
            ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, $"{name.Name}.dll")) : null;
    }

    /// <summary>What the player has, how often he was asked which save he keeps, and the time since the game's start.</summary>
    public sealed record State(int Level, int Rubies, int Questions, double Seconds);

    readonly BlockingCollection<Action> deeds = [];
    readonly Func<string, string, double[]> act;

    public OpenGame(string folder, Uri services)
    {
        new Thread(() =>
        {
            foreach (var deed in deeds.GetConsumingEnumerable()) deed();
        }) { IsBackground = true }.Start();
        act = new Context().LoadFromAssemblyPath(typeof(OpenGamePlayer).Assembly.Location).GetType(typeof(OpenGamePlayer).FullName!)!
            .GetMethod(nameof(OpenGamePlayer.Act))!.CreateDelegate<Func<string, string, double[]>>();
        Do("start", $"{services} {folder}");
    }

    /// <summary>Lets the player do something: see <see cref="OpenGamePlayer"/>.</summary>
    public State Do(string deed, object? how = null)
    {
        var done = new TaskCompletionSource<double[]>();
        deeds.Add(() =>
        {
            try
            {
                done.SetResult(act(deed, $"{how}"));
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        double[] state = done.Task.GetAwaiter().GetResult();
        return new((int)state[0], (int)state[1], (int)state[2], state[3]);
    }

    public void Dispose()
    {
        Do("end");
        deeds.CompleteAdding();
    }
}
