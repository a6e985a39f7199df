using Zephra.Tools;

namespace Zephra.Game.Tests;

public sealed class LoadToolTests
{
    /// <summary>The load test's players send their own requests, which have to change with the services.</summary>
    [Fact]
    public async Task The_services_refuse_none_of_the_load_tests_players() =>
        Assert.Equal(0, await LoadCommand.Create().Parse("--players 10 --seconds 4").InvokeAsync());
}
