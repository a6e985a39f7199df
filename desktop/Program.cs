using System.Runtime.InteropServices;
using Zephra.Desktop;
using Zephra;
using Zephra.Engine;

if (args is [Reminders.Argument, var player, .. var how]) return Reminders.Run(player, how);
App.Link = Array.Find(args, arg => arg.Contains("://")) ?? "";
// Launchers may hand on settings of their own; they mean nothing here.
args = Array.FindAll(args, arg => arg != App.Link && !arg.Contains('='));

bool isEditor = args is ["editor"];
// With the name of a gallery screen the window shows that instead of the game.
var screen = args.Length > 0 && !isEditor ? Gallery.Find(args[0]) : null;
bool isTimed = args is ["--time"], isTried = args is ["--levels"], isVisited = args is ["--session"];
bool isDeveloper = Define.IS_DEVELOP && args is ["--developer"]; // builds for players don't know the word
if (args.Length > 0 && screen == null && !isEditor && !isTimed && !isTried && !isVisited && !isDeveloper)
{
    Console.Error.WriteLine(args is ["--developer"] ? "--developer is for debug builds." : $"There is no screen \"{args[0]}\".");
    return 2;
}
if (isEditor)
{
    if (!EditPage.CanOpen) return Refuse($"there are no levels to edit in {LevelFolder.Root}");
    // The maker's own progress stays as it is, and his game may run beside it.
    Folders.Data = Path.Combine(Folders.Data, "editor");
}
Memory.KeepSmall();
Loop.Start();
Window.FindLocale();
using var only = OnlyGame.Take(Folders.Data, out bool isCalled);
if (only == null) return isCalled ? 0 : Refuse($"{new Phrase("Zephra is running already.")}");
_ = Task.Run(Fonts.Prepare);
EarlyVersions.Sort();
_ = Task.Run(Startup.Prepare);
using var window = Window.Open("Zephra", isEditor ? EditorScreen.Width / EditorScreen.Height : Canvas.Width / Canvas.Height, out var error);
if (window == null) return Refuse(error);
only.Listen(Window.AskToCome);
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
bool isPlayed = !isEditor && screen == null && !isTimed && !isTried && !isVisited;
if (isTimed || isTried || isVisited) StartTimes.UseOwnData(isNew: !isTimed);
if (isEditor) Startup.StartEditor();
else if (screen == null)
{
    Startup.Begin();
    window.ShowFirst();
    if (isTimed) StartTimes.TellFirstFrame();
    Server.Home = LocalServices.Start();
    AnalyticsHelper.AddSender(new AnalyticsFirebaseSender());
    AnalyticsHelper.AddSender(new AnalyticsAppsflyerSender());
    AnalyticsHelper.AddSender(new AnalyticsSkeldSender());
    if (isPlayed) Guard.Try(Reminders.TakeBack);
    Startup.GoOn();
    if (isDeveloper) Profile.OwnUserLv = Profile.DeveloperBit;
}
else
{
    Gallery.UseOwnData();
    var stage = new Stage((int)View.Window.X, (int)View.Window.Y);
    Startup.Register();
    screen.Show(stage);
}
using var sound = SoundDevice.Open();
if (isTimed) StartTimes.Report();
if (isTried) LevelTrial.Report();
if (isVisited) SessionTrial.Report();
window.Run();
only.Close();
AnalyticsHelper.CloseSenders();
Preferences.Flush();
if (isPlayed) Guard.Try(Reminders.HandOver);
return 0;

static int Refuse(string reason)
{
    Console.Error.WriteLine($"Zephra can't start: {reason}");
    MessageBox.Ask("Zephra", reason, "OK", null);
    return 1;
}

static void Close(PosixSignalContext signal)
{
    signal.Cancel = true;
    Window.Close();
}
