namespace Zephra.Game.Tests;

public class UserDataTests
{
    /// <summary>The player is asked only about what both games know.</summary>
    [Theory]
    [InlineData("null", true)]
    [InlineData("[3]", true)]
    [InlineData("[]", false)]
    [InlineData("[4]", false)]
    public void AListThatTheServerDoesNotHaveIsNoDifference(string list, bool isEqual)
    {
        var server = SimpleJsonConverter.Deserialize<UserGameData>($$"""{"coinAddBlockIndex": {{list}}}""");
        Assert.Equal(isEqual, new UserGameData { coinAddBlockIndex = [3] }.Equals(server));
    }
}
