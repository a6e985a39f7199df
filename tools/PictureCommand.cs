/*
 * Builds the "picture" command, which names the gallery's screens or draws one or all of them. Run
 * picks the case by the name, and Draw makes a new stage for a screen, shows the screen on it and
 * saves the file. MethodsCommand also runs this command, with "all" and a small size, while it
 * records which methods are loaded.
 */
using System.CommandLine;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Draws screens of the gallery into PNG files, without a display.</summary>
static class PictureCommand
{
    public static Command Create()
    {
        var name = new Argument<string>("name")
        {
            Description = "The name of a screen, \"all\" for every screen, or \"list\" for their names.",
        };
        // Optional for the parser, because "list" needs no target; Run refuses the other names
        // without one.
        var target = new Argument<string?>("target")
        {
            Description = "The PNG file to write; for \"all\" a folder.", Arity = ArgumentArity.ZeroOrOne,
        };
        var language = new Option<DeviceLanguage>("--language")
        {
            Description = "The player's language.", DefaultValueFactory = _ => DeviceLanguage.English,
        };
        // Two numbers follow one option: --size 90 160 becomes [90, 160]. The arity of exactly two
        // is what lets Draw read size[0] and size[1] without a check.
        var size = new Option<int[]>("--size")
        {
            Description = "The window's width and height in pixels.", Arity = new(2, 2), AllowMultipleArgumentsPerToken = true,
            DefaultValueFactory = _ => [1080, 1920],
        };
        var command = new Command("picture", "Draws gallery screens.") { name, target, language, size };
        command.SetAction(parsed =>
            Run(parsed.GetRequiredValue(name), parsed.GetValue(target), parsed.GetValue(language), parsed.GetRequiredValue(size)));
        return command;
    }

    static int Run(string name, string? target, DeviceLanguage language, int[] size)
    {
        if (name == "list")
        {
            foreach (var screen in Gallery.Screens) Console.WriteLine(screen.Name);
            return 0;
        }
        if (target == null) return Tool.Refuse($"picture {name} needs a {(name == "all" ? "folder" : "file")} to draw into.");
        if (name == "all")
        {
            Directory.CreateDirectory(target);
            foreach (var screen in Gallery.Screens) Draw(screen, Path.Combine(target, screen.Name + ".png"), language, size);
            return 0;
        }
        // "list" and "all" are handled before this search, so a screen with one of these names
        // couldn't be drawn by itself.
        if (Gallery.Find(name) is not { } found) return Tool.Refuse($"There is no screen \"{name}\"; \"picture list\" names them.");
        Draw(found, target, language, size);
        return 0;
    }

    static void Draw(GalleryScreen screen, string file, DeviceLanguage language, int[] size)
    {
        var stage = new Stage(size[0], size[1]);
        Startup.Register();
        // The language has to be set before Show, so that the texts which the screen makes there
        // are in it.
        LocalizationHelper.Manager.ChangeLanguage(language);
        screen.Show(stage);
        stage.Save(file);
    }
}
