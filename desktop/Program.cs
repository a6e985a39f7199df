using System.Runtime.InteropServices;
using Zephra.Desktop;
using Zephra.Engine;

Loop.Start();
using var onlyOne = Lock();
if (onlyOne == null) return Refuse("it's running already");
using var window = Window.Open("Zephra", out var error);
if (window == null) return Refuse(error);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
window.Run();
Preferences.Flush();
return 0;

static int Refuse(string reason)
{
    Console.Error.WriteLine($"Zephra can't start: {reason}");
    return 1;
}

static void Close(PosixSignalContext signal)
{
    signal.Cancel = true;
    Loop.Post(App.Quit);
}

// Two games at once would overwrite each other's progress.
static FileStream? Lock()
{
    try
    {
        Directory.CreateDirectory(Folders.Data);
        return new(Path.Combine(Folders.Data, "running"), FileMode.Create, FileAccess.Write, FileShare.None, 1, FileOptions.DeleteOnClose);
    }
    catch (UnauthorizedAccessException)
    {
        return new(Path.GetTempFileName(), FileMode.Open, FileAccess.Read, FileShare.None, 1, FileOptions.DeleteOnClose);
    }
    catch (IOException)
    {
        return null;
    }
}
