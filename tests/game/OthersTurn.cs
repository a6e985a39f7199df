using System.Runtime.CompilerServices;

namespace Zephra.Game.Tests;

/// <summary>Lets frames wait for the disk and the services: otherwise the stage's seconds would pass in no time.</summary>
static class OthersTurn
{
    [ModuleInitializer]
    internal static void Leave() => Stage.IsOthersTurn = static () => WebRequestHelper.IsBusy;
}
