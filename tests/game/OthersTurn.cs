using System.Runtime.CompilerServices;

namespace Zephra.Game.Tests;

/// <summary>Disk and services get the time that they need: the stage's seconds pass in no time.</summary>
static class OthersTurn
{
    [ModuleInitializer]
    internal static void Leave() => Stage.IsOthersTurn = static () => WebRequestHelper.IsBusy;
}
