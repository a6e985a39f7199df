using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

namespace Zephra;

/// <summary>A mail from the developers' account. Attached files that don't exist are left out.</summary>
public sealed record Mail(string To, string Subject, string Body, bool IsHtml = false, string BasePath = "",
    params string[] AttachmentPaths)
{
    const int EncryptedPort = 465;

    static readonly TimeSpan timeout = TimeSpan.FromMinutes(2);

    public MimeMessage Write(string sender)
    {
        var body = new BodyBuilder { TextBody = IsHtml ? null : Body, HtmlBody = IsHtml ? Body : null };
        foreach (string path in AttachmentPaths.Where(File.Exists)) body.Attachments.Add(NameOf(path), File.ReadAllBytes(path));
        return new([MailboxAddress.Parse(sender)], [MailboxAddress.Parse(To)], Subject, body.ToMessageBody());
    }

    /// <summary>
    /// Returns the name of an attachment: its path below the base path, with an @ between the folders. Without a base path, it's the file's
    /// name.
    /// </summary>
    string NameOf(string path) => BasePath == "" ? Path.GetFileName(path)
        : Path.GetRelativePath(BasePath, path).Replace(Path.DirectorySeparatorChar, '@').Trim('-', '@');

    /// <summary>
    /// Sends the mail. Returns an error, or null if it was sent. The account's password is only sent over an encrypted connection.
    /// </summary>
    public async Task<string?> Send(MailSettings settings)
    {
        if (settings.Missing is { } missing) return missing;
        try
        {
            await Task.Run(async () =>
            {
                using var end = new CancellationTokenSource(timeout);
                using var message = Write(settings.Account);
                using var client = new SmtpClient();
                var line = settings.Port == EncryptedPort ? SecureSocketOptions.SslOnConnect : SecureSocketOptions.StartTls;
                await client.ConnectAsync(settings.Host, settings.Port, line, end.Token);
                await client.AuthenticateAsync(settings.Account, settings.Password, end.Token);
                await client.SendAsync(message, end.Token);
                await client.DisconnectAsync(quit: true, end.Token);
            });
            return null;
        }
        catch (Exception e)
        {
            Debugger.Warning($"Mail by {settings}: {e.Message}");
            return e.Message;
        }
    }
}
