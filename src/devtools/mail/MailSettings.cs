namespace Zephra;

/// <summary>
/// How level files are mailed, and to whom: the mail server, the account and the receiver. The password is never in a file: it comes from
/// the environment variable ZEPHRA_MAIL_PASSWORD.
/// </summary>
public sealed record MailSettings(string Host, int Port, string Account, string Receiver, string Password)
{
    const int UsualPort = 587;

    public static MailSettings Current => new(
        ConfigManager.Get("mail", "host", ""), ConfigManager.Get("mail", "port", UsualPort), ConfigManager.Get("mail", "account", ""),
        ConfigManager.Get("mail", "receiver", ""), Environment.GetEnvironmentVariable("ZEPHRA_MAIL_PASSWORD") ?? "");

    /// <summary>Says which settings are missing. Null if none is.</summary>
    public string? Missing =>
        Host == "" || Account == "" || Receiver == "" ? "The configuration names no mail server, account or receiver." :
        Password == "" ? "ZEPHRA_MAIL_PASSWORD isn't set." : null;

    /// <summary>Leaves out the password, as this text may get into a log.</summary>
    public override string ToString() => $"{Account} at {Host}:{Port}";
}
