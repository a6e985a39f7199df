using System.Net.Http.Json;

namespace Zephra.Backends.Tests;

/// Many players at once, without their games.
public sealed class CrowdTests
{
    const int Worlds = 10, Players = 6, LinesInATeam = 5;

    /// Whoever looks first founds the teams of a new world.
    [Fact]
    public async Task Players_who_come_together_find_a_new_world_whole()
    {
        List<string> faults = [];
        Log.Written += Note;
        try
        {
            for (int i = 0; i < Worlds; i++)
            {
                await using var home = await Backend.Start(Path.Combine(Folders.Data, Path.GetRandomFileName()), port: 0);
                await Task.WhenAll(Enumerable.Range(0, Players).Select(player => Look(home, player)));
                int asking = home.World.Members.Count(member => member.Rank == "Awaiting");
                Assert.Equal(home.World.Teams.Count * LinesInATeam + asking, home.InTurn(() => LinesOnDisk(home)));
            }
        }
        finally
        {
            Log.Written -= Note;
        }
        Assert.Empty(faults);

        void Note(LogLevel level, string text, Exception? error)
        {
            if (level >= LogLevel.Warning) lock (faults) faults.Add($"{text} {error?.Message}");
        }
    }

    static int LinesOnDisk(Backend home) => home.Store.Rows("SELECT 1 FROM record WHERE kind = 'team chat'", static _ => true).Count;

    static async Task Look(Backend home, int player)
    {
        using var game = new HttpClient { BaseAddress = home.Address };
        game.DefaultRequestHeaders.Add("apiKey", home.InTurn(() => home.Sessions.Open($"player{player}")));
        string path = player % 2 == 0 ? "/leaderboards/players/list" : "/teams/teams/list";
        var answer = await game.PostAsJsonAsync(path, new { country = "US" });
        Assert.StartsWith("""{"result":"success",""", await answer.Content.ReadAsStringAsync());
    }
}
