using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

namespace Zephra;

/// Mails the text files of levels that somebody made in the game to those who put them into the next one.
public static class LevelMail
{
    const int EncryptedPort = 465;

    static readonly TimeSpan patience = TimeSpan.FromMinutes(2);

    public static string[] FilesIn(string folder) =>
        Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal)] : [];

    /// The folders of a file come first in its attachment's name, each followed by an @.
    public static MimeMessage Write(MailSettings settings, string folder, string author)
    {
        var body = new BodyBuilder { TextBody = "created from mobile level editor" };
        foreach (string file in FilesIn(folder))
            body.Attachments.Add(Path.GetRelativePath(folder, file).Replace(Path.DirectorySeparatorChar, '@'), File.ReadAllBytes(file));
        return new([MailboxAddress.Parse(settings.Account)], [MailboxAddress.Parse(settings.Receiver)],
            $"[모바일에디터.{PlatformContext.AppID}.{App.Version}]({author})", body.ToMessageBody());
    }

    /// What came of it, in one line. The account's password goes out only over an encrypted line.
    public static async Task<string> Send(MailSettings settings, string folder, string author)
    {
        if (settings.Missing is { } missing) return missing;
        if (FilesIn(folder).Length == 0) return "Directory is empty";
        try
        {
            await Task.Run(async () =>
            {
                using var end = new CancellationTokenSource(patience);
                using var message = Write(settings, folder, author);
                using var client = new SmtpClient();
                var line = settings.Port == EncryptedPort ? SecureSocketOptions.SslOnConnect : SecureSocketOptions.StartTls;
                await client.ConnectAsync(settings.Host, settings.Port, line, end.Token);
                await client.AuthenticateAsync(settings.Account, settings.Password, end.Token);
                await client.SendAsync(message, end.Token);
                await client.DisconnectAsync(quit: true, end.Token);
            });
            return "Email sent successfully";
        }
        catch (Exception e)
        {
            Debugger.Warning($"Mail by {settings}: {e.Message}");
            return $"Error: {e.Message}";
        }
    }
}
