using System.CommandLine;
using Zephra.Packer;

return new RootCommand("Makes levels and pages ready for the game.") { PackCommand.Create(), PagesCommand.Create() }
    .Parse(args).Invoke();
