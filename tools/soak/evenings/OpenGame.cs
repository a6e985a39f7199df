using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.Loader;
using System.Text.Json;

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

    /// <summary>How a game begins: with a player who has reached this level.</summary>
    public sealed record Beginning(string Folder, Uri Services, DateTime Now, int Level);

    /// <summary>The real time after which a game counts as hanging.</summary>
    static readonly TimeSpan longestDeed = TimeSpan.FromMinutes(3);

    readonly BlockingCollection<Action> deeds = [];
    readonly Func<string, string, string> act;

    public OpenGame(Beginning beginning)
    {
        new Thread(() =>
        {
            foreach (var deed in deeds.GetConsumingEnumerable()) deed();
        }) { IsBackground = true }.Start();
        act = new Context().LoadFromAssemblyPath(typeof(OpenGamePlayer).Assembly.Location).GetType(typeof(OpenGamePlayer).FullName!)!
            .GetMethod(nameof(OpenGamePlayer.Act))!.CreateDelegate<Func<string, string, string>>();
        Do("start", JsonSerializer.Serialize(beginning));
    }

    /// <summary>Lets the player do something, and returns what he has then: see <see cref="OpenGamePlayer"/>.</summary>
    public Standing Do(string deed, object? how = null)
    {
        var done = new TaskCompletionSource<string>();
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
        return JsonSerializer.Deserialize<Standing>(done.Task.WaitAsync(longestDeed).GetAwaiter().GetResult())!;
    }

    public void Dispose()
    {
        Do("end");
        deeds.CompleteAdding();
    }
}
