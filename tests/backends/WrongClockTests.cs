namespace Zephra.Backends.Tests;

/// <summary>The computer's clock is wrong when somebody plays for the first time, and is set right later.</summary>
public sealed class WrongClockTests : LoneServices
{
    /// <summary>The sum of all players' levels.</summary>
    static async Task<int> Levels(Caller player) =>
        (await player.Ask("/leaderboards/players/list", new { country = "US" }))["global"]!.Sum(row => (int)row["score1"]!);

    [Theory]
    [InlineData(1970)]
    [InlineData(2010)]
    [InlineData(2031)]
    [InlineData(2226)]
    public async Task All_is_right_when_the_clock_is(int year)
    {
        Backend.Clock.Set(new(year, 5, 6, 12, 0, 0, DateTimeKind.Utc));
        using var ann = new Caller(Backend, "ann");
        await ann.Ask("/leaderboards/players/list", new { country = "US" });
        await ann.JoinRace("Ann");
        await ann.Ask("/teams/teams/create",
            new { userName = "Ann", name = "Kite Club", type = "Open", metaData = new { badgeIndex = "3" } });

        Backend.Clock.Set(now);
        int levels = await Levels(ann);
        // The race from the wrong time is over.
        await ann.Send(HttpMethod.Post, "/race/Confirm", """{"deviceId": "d"}""");
        Assert.InRange((int)(await ann.JoinRace("Ann"))["remainingTime"]!, 1, 24 * 3600);
        Backend.Clock.Set(now.AddDays(2));
        Assert.InRange(await Levels(ann) - levels, 1, 3000);
        for (int i = 0; i < 100; i++) Backend.InTurn(Backend.Get<Teams>().Visit);
        var chat = Backend.InTurn(() => Backend.Get<TeamChat>().Log(Backend.Get<Teams>().TeamOf("ann")!._id).ToArray());
        Assert.Contains(chat, message => message.userId != "ann");
    }
}
