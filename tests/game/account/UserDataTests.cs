namespace Zephra.Game.Tests;

public sealed class UserDataTests
{
    /// <summary>The player is only asked to choose if the saves differ in something that both have.</summary>
    [Theory]
    [InlineData("null", true)]
    [InlineData("[3]", true)]
    [InlineData("[]", false)]
    [InlineData("[4]", false)]
    public void A_list_that_the_services_do_not_have_is_no_difference(string list, bool isEqual)
    {
        var server = SimpleJsonConverter.Deserialize<UserGameData>($$"""{"coinAddBlockIndex": {{list}}}""");
        Assert.Equal(isEqual, new UserGameData { coinAddBlockIndex = [3] }.Equals(server));
    }
}
