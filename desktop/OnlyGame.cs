using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>Two games at once would overwrite each other's progress: starting a second one brings the first one to the front.</summary>
sealed class OnlyGame : IDisposable
{
    /// <summary>A game that closes has let go of its folder by then, and one that starts can be called.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10), pause = TimeSpan.FromMilliseconds(100);

    /// <summary>A game that has answered may have been about to close all the same.</summary>
    static readonly TimeSpan doubt = TimeSpan.FromSeconds(1);

    readonly string name;
    readonly Stream held;
    readonly CancellationTokenSource end = new();

    OnlyGame(string name, Stream held) => (this.name, this.held) = (name, held);

    /// <summary>Null where another game has the folder. It has then been called, unless it didn't answer.</summary>
    public static OnlyGame? Take(string folder, out bool isCalled)
    {
        string name = NameOf(folder);
        isCalled = false;
        for (long start = Environment.TickCount64; Environment.TickCount64 - start < patience.TotalMilliseconds;)
        {
            if (FileLock.Take(Path.Combine(folder, "running")) is { } held) return new(name, held);
            if (isCalled) break;
            isCalled = Call(name);
            Thread.Sleep(isCalled ? doubt : pause);
        }
        return null;
    }

    /// <summary>For the operating system, which knows nothing of folders.</summary>
    public static string NameOf(string folder) =>
        $"Zephra-{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(Folders.Real(folder))))[..16]}";

    static bool Call(string name)
    {
        try
        {
            // Windows lets a program come to the front only if the one that the player has just started allows it.
            if (OperatingSystem.IsWindows()) AllowSetForegroundWindow(-1);
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.In, PipeOptions.CurrentUserOnly);
            pipe.Connect(pause);
            return pipe.ReadByte() >= 0;
        }
        catch (Exception)
        {
            return false; // nobody hears calls yet, or there's no way to call
        }
    }

    /// <summary>Until the game closes, starting it again calls this one.</summary>
    public async void Listen(Action called)
    {
        try
        {
            while (true)
            {
                using var pipe = new NamedPipeServerStream(name, PipeDirection.Out, 1, PipeTransmissionMode.Byte,
                    PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(end.Token).ConfigureAwait(false); // a minimised game runs no frames
                called();
                pipe.WriteByte(1);
            }
        }
        catch (Exception e)
        {
            if (!end.IsCancellationRequested) Log.Warning($"A second start won't bring the game to the front: {e.Message}");
        }
    }

    /// <summary>From now on a second start waits until this game has gone.</summary>
    public void Close() => end.Cancel();

    public void Dispose()
    {
        Close();
        held.Dispose();
    }

    [DllImport("user32")] static extern bool AllowSetForegroundWindow(int process);
}
