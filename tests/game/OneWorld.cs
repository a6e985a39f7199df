using System.Runtime.CompilerServices;

// The world is one per process, so the tests of an assembly take turns; assemblies run side by side.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Zephra.Game.Tests;

static class OwnFolder
{
    /// Tests leave the files of whoever runs them alone.
    [ModuleInitializer]
    internal static void Use() => Folders.Data = Directory.CreateTempSubdirectory("zephra-tests-").FullName;
}
