using System.CommandLine;

namespace Zephra.Packer;

/// <summary>Converts the source files of levels, balls and missions into the files that the game reads. The build calls it.</summary>
static class PackCommand
{
    public static Command Create()
    {
        var target = new Argument<string>("target") { Description = "The folder to fill." };
        var command = new Command("pack", "Packs levels, balls and missions for the game; the build does it by itself.") { target };
        command.SetAction(parsed =>
        {
            var packer = new LevelPacker(parsed.GetRequiredValue(target));
            // The build shows lines of this form as errors or warnings in the source files.
            foreach (var (file, fault) in packer.Pack())
                Console.WriteLine($"{file} : {(packer.HasPacked ? "warning" : "error")} : {fault}");
            return packer.HasPacked ? 0 : 1;
        });
        return command;
    }
}
