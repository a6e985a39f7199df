using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class KilledPlayerTests
{
    /// <summary>
    /// Runs the whole game with its services, and kills it while the player gets something: twice for each kind of reward, gift or
    /// purchase. "tools -- soak kills" does the same for longer.
    /// </summary>
    [Fact]
    public void Whatever_the_player_gets_counts_once_however_the_game_ends()
    {
        List<string> told = [];
        Assert.True(new KillSoak(2 * Claim.All.Length, lanes: 4, told.Add).Run() == 0, string.Join('\n', told));
    }
}
