namespace Zephra.Backends.Tests;

public sealed class SyncServiceTests : LoneServices
{
    /// <summary>
    /// The services have the save's version 2, and its player hasn't agreed to lose more than the version that a request names.
    /// </summary>
    [Theory]
    [InlineData("ReplaceDataIfNotEqual", """{"givenUp":"2"}""", true)]
    [InlineData("ReplaceDataIfNotEqual", """{"givenUp":"1"}""", false)]
    [InlineData("ReplaceDataIfNotEqual", """{"givenUp":"NONE"}""", false)]
    [InlineData("UpdateDeviceId", """{"lastUpdatedAt":"2"}""", true)]
    [InlineData("UpdateDeviceId", """{"lastUpdatedAt":"1"}""", false)]
    [InlineData("UpdateData", """{"lastUpdatedAt":"2"}""", true)]
    [InlineData("UpdateData", """{"lastUpdatedAt":"1"}""", false)]
    [InlineData("UpdateData", """{"lastUpdatedAt":"1","nextUpdatedAt":"2"}""", false)] // another computer may have seen version 2 already
    public async Task A_save_that_has_changed_is_not_replaced(string request, string names, bool isDone)
    {
        using var ann = new Caller(Backend, "ann");
        foreach (string nextUpdatedAt in (string[])["1", "2"])
            await ann.Ask("/sync/ReplaceDataIfNotEqual",
                new { nextUpdatedAt, givenUp = "1", clientData = new { gamedata = nextUpdatedAt } });
        var sent = ann.Ask($"/sync/{request}", Json.ReadTree(names));
        if (isDone) await sent;
        else await Assert.ThrowsAnyAsync<Xunit.Sdk.XunitException>(() => sent);
    }
}
