using System.CommandLine;

namespace Zephra.Packer;

/// <summary>Packs what people have edited for the game. The build calls it.</summary>
static class PackCommand
{
    public static Command Create()
    {
        var target = new Argument<string>("target") { Description = "The folder to fill." };
        var command = new Command("pack", "Packs levels, balls and missions for the game; the build does it by itself.") { target };
        command.SetAction(parsed =>
        {
            var packer = new LevelPacker(parsed.GetRequiredValue(target));
            // In the form that the build shows as errors or warnings of those files.
            foreach (var (file, fault) in packer.Pack())
                Console.WriteLine($"{file} : {(packer.HasPacked ? "warning" : "error")} : {fault}");
            return packer.HasPacked ? 0 : 1;
        });
        return command;
    }
}
