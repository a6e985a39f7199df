/*
 * Builds the "board" command, which reads one level of a pack and saves a picture of its board.
 * The action checks the level's number, makes a stage, calls Startup.Register, lets AdPage make
 * the board on the stage, and saves the stage to the target.
 */
using System.CommandLine;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Draws the board of a level from its text file.</summary>
static class BoardCommand
{
    public static Command Create()
    {
        var number = new Argument<int>("level") { Description = "The level's number, from 1." };
        var target = new Argument<string>("target") { Description = "The PNG file to write." };
        var pack = new Option<string>("--pack") { Description = "The pack that the level is in.", DefaultValueFactory = _ => "main" };
        // Any other name is a parse error, so the action gets only packs that LevelFolder.Names
        // lists.
        pack.AcceptOnlyFromAmong(LevelFolder.Names);
        var command = new Command("board", "Draws a level's board by itself.") { number, target, pack };
        command.SetAction(parsed =>
        {
            var (folder, wanted) = (new LevelFolder(parsed.GetRequiredValue(pack)), parsed.GetValue(number));
            // A number outside the pack is refused before there is a stage, so no file is written.
            if (!folder.Has(wanted)) return Tool.Refuse($"The pack {folder.Name} has levels 1 to {folder.Count}.");
            var stage = new Stage();
            Startup.Register();
            AdPage.MakeBoard(stage, folder.Read(wanted));
            stage.Save(parsed.GetRequiredValue(target));
            return 0;
        });
        return command;
    }
}
