using Zephra.Tools;

namespace Zephra.Game.Tests;

public class ImpatientPlayerTests
{
    /// <summary>Anywhere in the game, and what he means answers. "tools -- soak clicks" goes on from there.</summary>
    [Fact]
    public void WhoClicksOnAndOnPaysForNothingThatHeHasNotMeant()
    {
        var faults = new ClickSoak(seed: Random.Shared.Next(1_000_000), deeds: 100).Run();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
