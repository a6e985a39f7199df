using System.CommandLine;
using System.Globalization;
using Zephra.Engine;
using Zephra.Tools;

// An environment variable can undo the build's invariant culture: numbers in resources would then be misread.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
// Tools have a data folder of their own, so that they don't touch anybody's progress in the game.
string own = Folders.Data = Path.Combine(Path.GetTempPath(), $"zephra-tools-{Environment.ProcessId}");
AppDomain.CurrentDomain.ProcessExit += (_, _) =>
{
    Preferences.Flush();
    if (Directory.Exists(own)) Directory.Delete(own, recursive: true);
};
Log.Level = LogLevel.Warning;

var root = new RootCommand("For the people who make Zephra.")
{
    PictureCommand.Create(),
    BoardCommand.Create(),
    BenchmarkCommand.Create(),
    PlayCommand.Create(),
    SolveCommand.Create(),
    SoakCommand.Create(),
    LoadCommand.Create(),
    LevelsCommand.Create(),
    VersionCommand.Create(),
};
var parsed = root.Parse(args);
if (parsed.UnmatchedTokens is [var unknown, ..]) return Tool.Refuse($"Nothing here is called \"{unknown}\"; --help names what there is.");
if (parsed.Errors is [var error, ..]) return Tool.Refuse($"{error.Message} --help tells more.");
try
{
    return parsed.Invoke(new() { EnableDefaultExceptionHandler = false });
}
catch (Exception e) when (e is IOException or UnauthorizedAccessException)
{
    return Tool.Refuse(e.Message);
}
