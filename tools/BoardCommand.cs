using System.CommandLine;
using Zephra.Engine;
using Zephra.Tools.Levels;

namespace Zephra.Tools;

/// Draws boards of levels as their text files have them now.
static class BoardCommand
{
    public static Command Create()
    {
        var number = new Argument<int>("level") { Description = "Its number, from 1." };
        var target = new Argument<string>("target") { Description = "The PNG file." };
        var pack = new Option<string>("--pack") { Description = "Which levels.", DefaultValueFactory = _ => "main" };
        pack.AcceptOnlyFromAmong(LevelFiles.Packs);
        var command = new Command("board", "Draws a level's board by itself.") { number, target, pack };
        command.SetAction(parsed =>
        {
            var (chosen, wanted) = (parsed.GetRequiredValue(pack), parsed.GetValue(number));
            if (wanted < 1 || wanted > LevelFiles.Count(chosen)) return CommandLine.Refuse($"The pack {chosen} has levels 1 to {LevelFiles.Count(chosen)}.");
            var stage = new Stage();
            Startup.Register();
            AdPage.MakeBoard(stage, LevelFiles.Read(chosen, wanted));
            stage.Save(parsed.GetRequiredValue(target));
            return 0;
        });
        return command;
    }
}
