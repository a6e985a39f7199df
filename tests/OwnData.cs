using System.Runtime.CompilerServices;

namespace Zephra.Engine.Tests;

/// <summary>Gives each test run a data folder of its own, so that it never touches the player's.</summary>
static class OwnData
{
    [ModuleInitializer]
    internal static void Choose()
    {
        string folder = Folders.Data = Path.Combine(Path.GetTempPath(), "zephra-" + Path.GetRandomFileName());
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            for (int tries = 0; Directory.Exists(folder) && tries < 10; tries++)
                try
                {
                    Directory.Delete(folder, recursive: true);
                }
                catch (IOException)
                {
                    // A save may still be writing to the folder.
                }
        };
    }
}
