using System.Runtime.CompilerServices;
using Zephra.Engine.Tests;

namespace Zephra.Backends.Tests;

public sealed class DamageTests : LoneServices
{
    protected override bool IsFault(string text) => !text.EndsWith("is damaged");

    string FileOf(string end) => Path.Combine(Folder, $"services.db{end}");

    /// <summary>Copies the database right after the answers: the disk would have the same files after a power cut.</summary>
    [Fact]
    public async Task What_was_answered_is_kept_already()
    {
        using var http = new HttpClient { BaseAddress = Backend.Address };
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

    /// <summary>Ends with 1 if it can lock the bytes that SQLite locks as long as it has a database open.</summary>
    [ModuleInitializer]
    internal static void LockDatabase()
    {
        if (Victim.FolderOf(nameof(DamageTests)) is not { } folder || OperatingSystem.IsMacOS()) return;
        using var database = File.Open(Path.Combine(folder, "services.db"), FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite);
        try
        {
            database.Lock(0x4000_0002, 510);
        }
        catch (IOException)
        {
            Environment.Exit(0);
        }
        Environment.Exit(1);
    }

    /// <summary>Without its lock, the services' log would be deleted by the next SQLite tool that closes the database.</summary>
    [Fact]
    public void The_database_stays_locked_after_a_backup()
    {
        if (OperatingSystem.IsMacOS()) return;
        Backend.InTurn(() => Backend.Sessions.Open("ann"));
        Backend.Store.Backup();
        using var other = Victim.Start(nameof(DamageTests), Folder);
        other.WaitForExit();
        Assert.Equal(0, other.ExitCode);
    }

    /// <summary>A part of the database, or all of it, was overwritten with rubbish. In one case, its backup was, too.</summary>
    [Theory]
    [InlineData(0, false, true)]
    [InlineData(20_000, false, true)]
    [InlineData(20_000, true, false)]
    public async Task A_damaged_file_gives_way_to_the_last_good_one(int from, bool isCopyDamaged, bool isKnown)
    {
        using (var ann = new Caller(Backend, "ann"))
            await ann.Ask("/teams/teams/create",
                new { userName = "Ann", name = "Kite Club", type = "Open", metaData = new { badgeIndex = "3" } });
        Backend.Store.Backup();
        await Restart(() =>
        {
            Damage("");
            if (isCopyDamaged) Damage(".copy");
        });
        Assert.Equal(isKnown, Backend.InTurn(() => Backend.Get<Teams>().TeamOf("ann")) != null);
        Assert.True(File.Exists(FileOf(".damaged")));
        await Restart();
        Assert.Equal(isKnown, Backend.InTurn(() => Backend.Get<Teams>().TeamOf("ann")) != null);

        void Damage(string end)
        {
            byte[] file = File.ReadAllBytes(FileOf(end));
            new Random(1).NextBytes(file.AsSpan(from));
            File.WriteAllBytes(FileOf(end), file);
        }
    }
}
