/*
 * Maps a lone argument to its measurement; anything else gives null, and Role.Of tries its own
 * roles.
 */
namespace Zephra.Desktop;

abstract partial class Role
{
    static partial void FindMeasure(string[] arguments, ref Role? measure) => measure = arguments switch
    {
        ["--time"] => new StartTimes(),
        ["--levels"] => new MemoryTrial(),
        ["--session"] => new SessionTrial(),
        ["--cards"] => new CardTrial(),
        _ => null,
    };
}
