/*
 * Checks that a second Take of the same folder returns null, and that the first holder's listener
 * has run by the time it returns.
 */
namespace Zephra.Engine.Tests;

public sealed class OnlyGameTests
{
    [Fact]
    public void A_second_start_calls_the_first_game_and_leaves_it_the_folder()
    {
        string folder = Path.Combine(Folders.Data, Path.GetRandomFileName());
        using var first = OnlyGame.Take(folder, out _)!;
        bool isCalled = false;
        first.Listen(() => isCalled = true);
        Assert.Null(OnlyGame.Take(folder, out bool hasCalledOther));
        Assert.True(isCalled && hasCalledOther);
    }
}
