using System.CommandLine;
using System.Globalization;
using Zephra.Packer;

// An environment variable can undo the build's invariant culture: numbers in resources would then be misread.
CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
return new RootCommand("Makes levels and pages ready for the game.") { PackCommand.Create(), PagesCommand.Create() }
    .Parse(args).Invoke();
