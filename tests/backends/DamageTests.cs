namespace Zephra.Backends.Tests;

public sealed class DamageTests : LoneServices
{
    protected override bool IsFault(string text) => !text.EndsWith("is damaged", StringComparison.Ordinal);

    string FileOf(string end) => Path.Combine(Folder, $"services.db{end}");

    /// <summary>Copies the database right after the answers: the disk would have the same files after a power cut.</summary>
    [Fact]
    public async Task What_was_answered_is_kept_already()
    {
        using var http = new HttpClient { BaseAddress = Home.Address };
        string[] answers = await Task.WhenAll(Enumerable.Range(0, 50).Select(async _ =>
            await (await http.PostAsync("/login/CreateId", null)).Content.ReadAsStringAsync()));
        string rest = $"{Folder}.rest";
        Directory.CreateDirectory(rest);
        foreach (string end in (string[])["", "-wal"]) File.Copy(FileOf(end), Path.Combine(rest, $"services.db{end}"));
        await using var next = await Backend.Start(rest, port: 0);
        Assert.All(answers, answer =>
        {
            var account = Json.ReadTree(answer);
            Assert.Equal((string?)account["userId"], next.InTurn(() => next.Sessions.UserOf((string?)account["session"])));
        });
    }

    /// <summary>A part of the database, or all of it, was overwritten with rubbish. In one case, its backup was, too.</summary>
    [Theory]
    [InlineData(0, false, true)]
    [InlineData(20_000, false, true)]
    [InlineData(20_000, true, false)]
    public async Task A_damaged_file_gives_way_to_the_last_good_one(int from, bool isCopyDamaged, bool isKnown)
    {
        using (var ann = new Caller(Home, "ann"))
            await ann.Ask("/teams/teams/create",
                new { userName = "Ann", name = "Kite Club", type = "Open", metaData = new { badgeIndex = "3" } });
        Home.Store.Backup();
        await Restart(() =>
        {
            Damage("");
            if (isCopyDamaged) Damage(".copy");
        });
        Assert.Equal(isKnown, Home.InTurn(() => Home.Get<Teams>().TeamOf("ann")) != null);
        Assert.True(File.Exists(FileOf(".damaged")));
        await Restart();
        Assert.Equal(isKnown, Home.InTurn(() => Home.Get<Teams>().TeamOf("ann")) != null);

        void Damage(string end)
        {
            byte[] file = File.ReadAllBytes(FileOf(end));
            new Random(1).NextBytes(file.AsSpan(from));
            File.WriteAllBytes(FileOf(end), file);
        }
    }
}
