using System.CommandLine;
using Zephra.Tools;
using Zephra.Tools.Levels;

var root = new RootCommand("For the people who make Zephra.")
{
    PictureCommand.Create(),
    BenchmarkCommand.Create(),
    SoakCommand.Create(),
    LevelsCommand.Create(),
    PackCommand.Create(),
};
var parsed = root.Parse(args);
if (parsed.Errors.Count == 0) return parsed.Invoke();
Console.Error.WriteLine(parsed.Errors[^1].Message);
return CommandLine.Misuse;
