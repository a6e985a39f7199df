using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class KilledPlayerTests
{
    /// <summary>
    /// The whole game with its services, twice for everything that there is to get. "tools -- soak kills" goes on from there.
    /// </summary>
    [Fact]
    public void WhateverThePlayerGetsIsHisOnceHoweverTheGameEnds()
    {
        List<string> told = [];
        Assert.True(new KillSoak(2 * Claim.All.Length, lanes: 4, told.Add).Run() == 0, string.Join('\n', told));
    }
}
