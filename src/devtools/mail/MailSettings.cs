namespace Zephra;

/// <summary>Where mail is handed in, and who writes to whom. The password stands in no file: ZEPHRA_MAIL_PASSWORD holds it.</summary>
public sealed record MailSettings(string Host, int Port, string Account, string Receiver, string Password)
{
    const int UsualPort = 587;

    public static MailSettings Current => new(
        ConfigManager.Get("mail", "host", ""), ConfigManager.Get("mail", "port", UsualPort), ConfigManager.Get("mail", "account", ""),
        ConfigManager.Get("mail", "receiver", ""), Environment.GetEnvironmentVariable("ZEPHRA_MAIL_PASSWORD") ?? "");

    /// <summary>What is still to be set, or null.</summary>
    public string? Missing =>
        Host == "" || Account == "" || Receiver == "" ? "The configuration names no mail server, account or receiver." :
        Password == "" ? "ZEPHRA_MAIL_PASSWORD isn't set." : null;

    /// <summary>Never into a log.</summary>
    public override string ToString() => $"{Account} at {Host}:{Port}";
}
