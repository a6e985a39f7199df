/*
 * Builds the command that checks a version given on the command line and has VersioningByCode
 * write it into Directory.Build.props in the project's root folder.
 */
using System.CommandLine;

namespace Zephra.Tools;

/// <summary>Sets the version of the next published game.</summary>
static class VersionCommand
{
    public static Command Create()
    {
        var number = new Argument<string>("number") { Description = "The version, such as 1.3.0." };
        var command = new Command("version", "Sets the game's version.") { number };
        command.SetAction(parsed =>
        {
            string version = parsed.GetRequiredValue(number);
            string project = Path.Combine(MobileStorage.GetProjectRootPath(), "Directory.Build.props");
            if (!Version.TryParse(version, out var parts) || parts.Build < 0 || parts.Revision >= 0)
                return Tool.Refuse($"\"{version}\" is no version such as 1.3.0.");
            if (!VersioningByCode.Set(project, version)) return Tool.Refuse($"{project} names no version.");
            Console.WriteLine($"The next published game is {version}.");
            return 0;
        });
        return command;
    }
}
