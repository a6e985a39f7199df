using System.CommandLine;
using Zephra.Packer;

return new RootCommand("Makes of what people have written what the game reads.") { PackCommand.Create(), PagesCommand.Create() }
    .Parse(args).Invoke();
