using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Zephra.Engine;

/// <summary>
/// Lets only one game use a data folder, as two would overwrite each other's progress. Starting a second one brings the first to the front.
/// </summary>
public sealed class OnlyGame : IDisposable
{
    /// <summary>
    /// The longest time that a start waits if another game uses the folder. That game may be closing, and will then release the folder. Or
    /// it may be starting, and can't be reached yet.
    /// </summary>
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(10);

    static readonly TimeSpan retryInterval = TimeSpan.FromMilliseconds(100);

    /// <summary>
    /// The time that a start waits after another game has answered. That game may have been about to close, and then releases the folder.
    /// </summary>
    static readonly TimeSpan closingTime = TimeSpan.FromSeconds(1);

    readonly string name;
    readonly Stream held;
    readonly CancellationTokenSource end = new();

    OnlyGame(string name, Stream held) => (this.name, this.held) = (name, held);

    /// <summary>
    /// Takes the folder for this game. Returns null if another game uses it: hasCalledOther says whether that game was brought to the
    /// front.
    /// </summary>
    public static OnlyGame? Take(string folder, out bool hasCalledOther)
    {
        string name = NameOf(folder);
        hasCalledOther = false;
        for (long start = Environment.TickCount64; Environment.TickCount64 - start < timeout.TotalMilliseconds;)
        {
            if (FileLock.Take(Path.Combine(folder, "running")) is { } held) return new(name, held);
            if (hasCalledOther) break;
            hasCalledOther = Call(name);
            Thread.Sleep(hasCalledOther ? closingTime : retryInterval);
        }
        return null;
    }

    /// <summary>Returns a name for the folder that the operating system accepts for locks and pipes.</summary>
    public static string NameOf(string folder) =>
        $"Zephra-{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Folders.Real(folder))))[..16]}";

    static bool Call(string name)
    {
        try
        {
            // On Windows, the other game can only come to the front if this program allows it, as the player has just started this one.
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(-1);
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.In, PipeOptions.CurrentUserOnly);
            pipe.Connect(retryInterval);
            return pipe.ReadByte() >= 0;
        }
        catch (Exception)
        {
            return false; // the other game isn't listening yet, or there's no way to reach it
        }
    }

    /// <summary>Calls the action whenever somebody tries to start the game again. Ends when the game closes.</summary>
    public async void Listen(Action called)
    {
        try
        {
            while (true)
            {
                using var pipe = new NamedPipeServerStream(name, PipeDirection.Out, 1, PipeTransmissionMode.Byte,
                    PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                // Waits on another thread, as a minimised game runs no frames.
                await pipe.WaitForConnectionAsync(end.Token).ConfigureAwait(false);
                called();
                pipe.WriteByte(1);
            }
        }
        catch (Exception e)
        {
            if (!end.IsCancellationRequested) Log.Warning($"A second start won't bring the game to the front: {e.Message}");
        }
    }

    /// <summary>Stops listening, so that a second start waits until this game has ended.</summary>
    public void Close() => end.Cancel();

    public void Dispose()
    {
        Close();
        held.Dispose();
    }

    [DllImport("user32")] static extern bool AllowSetForegroundWindow(int process);
}
