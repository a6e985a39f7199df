using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class DaysTests
{
    /// <summary>At whichever computer, and whatever its clock says now and then. "tools -- soak days" goes on from there.</summary>
    [Fact]
    public void Whoever_lives_the_same_days_has_the_same_in_the_end()
    {
        var faults = new DaysSoak(seed: Random.Shared.Next(1_000_000), days: 12).Run();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
