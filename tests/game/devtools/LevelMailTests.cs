/*
 * Checks the mails that carry level files: what is attached, how a mail to any receiver is
 * written, and that no login is tried on an unencrypted connection. The constructor lays out a
 * small tree of level sets in a temporary folder, which Dispose deletes. The last test sends its
 * mail to a server that Listen plays on the loopback address.
 */
using System.Net;
using System.Net.Sockets;

namespace Zephra.Game.Tests;

public sealed class LevelMailTests : IDisposable
{
    static readonly MailSettings settings = new("127.0.0.1", 0, "mika@zephra.example", "levels@zephra.example", "secret words");

    readonly string folder = Directory.CreateTempSubdirectory("zephra-mail-").FullName;

    public LevelMailTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "main"));
        Directory.CreateDirectory(Path.Combine(folder, "main.B"));
        foreach (string file in (string[])["1.txt", "main/12.txt", "main/notes.md", "main.B/7.txt"])
            File.WriteAllText(Path.Combine(folder, file), file);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Plays a mail server that can't encrypt. Returns the lines that it has received.</summary>
    static List<string> Listen(TcpListener server)
    {
        using var client = server.AcceptTcpClient();
        using var reader = new StreamReader(client.GetStream());
        using var writer = new StreamWriter(client.GetStream()) { AutoFlush = true, NewLine = "\r\n" };
        writer.WriteLine("220 here");
        List<string> heard = [];
        // Ends when the client hangs up and ReadLine gives null.
        while (reader.ReadLine() is { } line)
        {
            heard.Add(line);
            // Offers a login but no STARTTLS, so a client that didn't insist on encryption would
            // send its password here.
            writer.WriteLine(line.StartsWith("EHLO") ? "250-here\r\n250 AUTH PLAIN LOGIN" : "250 fine");
        }
        return heard;
    }

    /// <summary>
    /// MASTER takes the files of the root and of main, B only those of main.B. A slash in the path
    /// becomes an @, and notes.md is left out.
    /// </summary>
    [Theory]
    [InlineData("MASTER", "1.txt", "main@12.txt")]
    [InlineData("B", "main.B@7.txt")]
    public void The_level_files_of_a_set_are_attached_under_their_paths(string author, params string[] files)
    {
        using var mail = LevelMail.Write(settings.Receiver, folder, author).Write(settings.Account);
        Assert.Equal(files, mail.Attachments.Select(part => part.ContentDisposition?.FileName));
        Assert.EndsWith($"]({author})", mail.Subject);
    }

    [Fact]
    public void Anybody_can_get_any_mail()
    {
        string note = Path.Combine(folder, "main", "notes.md");
        // The empty path and the missing file are passed over, so one attachment remains.
        using var mail = new Mail("tester@zephra.example", "Try this", "<b>Now</b>", IsHtml: true, "", note, "gone.txt")
            .Write(settings.Account);
        Assert.Equal(("tester@zephra.example", "Try this", "<b>Now</b>", null), ($"{mail.To}", mail.Subject, mail.HtmlBody, mail.TextBody));
        Assert.Equal("notes.md", Assert.Single(mail.Attachments).ContentDisposition?.FileName);
    }

    [Fact]
    public async Task The_password_never_travels_in_the_clear()
    {
        // Port 0 lets the system pick a free port, which is read from LocalEndpoint for the
        // settings.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        var heard = Task.Run(() => Listen(server));
        var mail = LevelMail.Write(settings.Receiver, folder, "MASTER");
        Assert.NotNull(await mail.Send(settings with { Port = ((IPEndPoint)server.LocalEndpoint).Port }));
        Assert.DoesNotContain(await heard, line => line.StartsWith("AUTH"));
    }
}
