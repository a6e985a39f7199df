/*
 * Lets several players send their first requests at once to a fresh backend, and counts the chat
 * lines of the bots' teams to see that their creation was neither partial nor doubled.
 */
namespace Zephra.Backends.Tests;

public sealed class CrowdTests : LoneServices
{
    const int Starts = 10, Players = 6, LinesInATeam = 4;

    async Task Look(int player)
    {
        using var game = new Caller(Backend, $"player{player}");
        await game.Ask(player % 2 == 0 ? "/leaderboards/players/list" : "/teams/teams/list", new { country = "US" });
    }

    /// <summary>The first request creates the bots' teams. Other requests arrive at the same moment.</summary>
    [Fact]
    public async Task Players_who_come_together_find_the_bots_teams_complete()
    {
        for (int i = 0; i < Starts; i++)
        {
            await Task.WhenAll(Enumerable.Range(0, Players).Select(Look));
            int asking = Backend.Bots.Members.Count(member => member.Rank == "Awaiting");
            // Each team has 4 lines, and each member who is still awaiting adds one.
            Assert.Equal(Backend.Bots.Teams.Count * LinesInATeam + asking,
                Backend.InTurn(() => Backend.Store.Rows("SELECT 1 FROM record WHERE kind = 'team chat'", _ => true)).Count);
            // Without the old folder, the next round has to create the teams anew.
            await Restart(() => Directory.Delete(Folder, recursive: true));
        }
    }
}
