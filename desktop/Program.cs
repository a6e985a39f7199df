using System.Runtime.InteropServices;
using Zephra.Desktop;
using Zephra.Engine;

Loop.Start();
using var window = Window.Open("Zephra", out var error);
if (window == null)
{
    Console.Error.WriteLine($"Zephra can't start: {error}");
    return 1;
}
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
window.Run();
Preferences.Flush();
return 0;

static void Close(PosixSignalContext signal)
{
    signal.Cancel = true;
    Loop.Post(App.Quit);
}
