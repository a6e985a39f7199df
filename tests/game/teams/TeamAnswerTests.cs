/*
 * Checks how the service's answer to founding a team is turned into an error code, without asking
 * any service. Only the exact text "success" counts: "Success", or a team id without a result,
 * gives UnknownError.
 */
using System.Collections.Immutable;
using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Database;

namespace Zephra.Game.Tests;

public sealed class TeamAnswerTests
{
    /// <summary>The player pays for the team if the answer is a success, so nothing else may count as one.</summary>
    [Theory]
    [InlineData("""{"result":"success","reason":"","teamId":"7"}""", DBErrorCode.None)]
    [InlineData("""{"result":"failure","reason":"Invalid input"}""", DBErrorCode.InvalidInput)]
    [InlineData("""{"result":"failure"}""", DBErrorCode.UnknownError)]
    [InlineData("""{"result":"Success","teamId":"7"}""", DBErrorCode.UnknownError)]
    [InlineData("""{"teamId":"7"}""", DBErrorCode.UnknownError)]
    [InlineData("{}", DBErrorCode.UnknownError)]
    public void A_team_is_founded_only_where_the_service_says_so(string answer, DBErrorCode error)
    {
        // The call is never sent; it only reads the answer given as text and is then judged with
        // it.
        var call = new TeamCalls.TeamCreate("Ann", "KR", "Owls", "", "Open", 0, 30, 0, null, ImmutableDictionary<string, string>.Empty);
        Assert.Equal(error, TeamCalls.ErrorOf(call, call.Read(default, answer)));
    }
}
