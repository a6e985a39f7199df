namespace Zephra.Backends.Tests;

public sealed class RemoteConfigTests : TestServices
{
    /// <summary>
    /// Null means that the services couldn't answer; an empty text means that the studio has removed the value. Only in the first case may
    /// the game keep its last value.
    /// </summary>
    [Theory]
    [InlineData(Fault.None, "goal", "5")]
    [InlineData(Fault.None, "old goal", "")]
    [InlineData(Fault.Failing, "goal", null)]
    [InlineData(Fault.Closed, "goal", null)]
    [InlineData(Fault.Cut, "goal", null)]
    public void What_is_gone_is_told_from_what_nobody_can_tell(Fault fault, string key, string? value)
    {
        Post("/remoteconfig/set", new { key = "goal", value = "5" });
        Backend.Faults["remoteconfig"] = fault;
        Assert.Equal(value, Stage.Until(Zephra.RemoteConfig.Get(key)));
        Backend.Faults.Mend();
        Assert.Equal("5", Stage.Until(Zephra.RemoteConfig.Get("goal")));
    }
}
