using System.Runtime.CompilerServices;

namespace Zephra.Game.Tests;

/// <summary>
/// While the game waits for an answer, the frames of the test stage take as long as real ones. Otherwise, the game's time limits would be
/// over before the answer comes.
/// </summary>
static class OthersTurn
{
    [ModuleInitializer]
    internal static void Leave() => Stage.IsOthersTurn = () => WebRequestHelper.IsBusy;
}
