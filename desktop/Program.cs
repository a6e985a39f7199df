using System.Globalization;
using System.Runtime.InteropServices;
using SDL;
using Zephra;
using Zephra.Desktop;
using Zephra.Engine;

// An environment variable can undo the build's invariant culture: numbers in resources would then be misread.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
SDL3.SDL_SetAppMetadata("Zephra", App.Version, "Zephra"); // notifications show the first of these names
if (args is [Reminders.Argument, var player]) return Reminders.Run(player);
App.Link = Array.Find(args, arg => arg.Contains(':')) ?? "";
// Arguments with an equals sign are settings that some launchers add. The game doesn't need them.
args = Array.FindAll(args, arg => arg != App.Link && !arg.Contains('='));

if (Role.Of(args) is not { } role)
{
    Console.Error.WriteLine(Define.IS_DEVELOP
        ? $"There is no screen \"{args[0]}\"." : "--developer and the names of screens are for debug builds.");
    return 2;
}
if (role.Prepare() is { } hindrance) return Refuse(hindrance);
Memory.KeepSmall();
Loop.UseThisThread();
App.Locale = SystemLocale.Find() ?? App.Locale;
using var only = OnlyGame.Take(Folders.Data, out bool hasCalledOther);
if (only == null) return hasCalledOther ? 0 : Refuse($"{new Phrase("Zephra is running already.")}");
_ = Task.Run(Fonts.Prepare);
_ = Task.Run(Startup.Prepare);
using var window = Window.Open("Zephra", role.Shape, out var error);
if (window == null) return Refuse(error);
only.Listen(Window.AskToCome);
bool wasInterrupted = false;
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
role.Begin(window);
bool isOver = false;
using var sound = SoundDevice.Open();
window.Run(End);
End();
return 0;

void End()
{
    if (isOver) return;
    isOver = true;
    App.Quit(isForced: true);
    only.Close();
    Preferences.Flush();
    role.End();
}

static int Refuse(string reason)
{
    Console.Error.WriteLine($"Zephra can't start: {reason}");
    MessageBox.Ask("Zephra", reason, "OK", null);
    return 1;
}

// The first Ctrl+C asks before unsaved work is lost, as the window's close button does. The second one doesn't.
void Close(PosixSignalContext signal)
{
    signal.Cancel = true;
    Window.Close(force: signal.Signal != PosixSignal.SIGINT || wasInterrupted);
    wasInterrupted = true;
}
