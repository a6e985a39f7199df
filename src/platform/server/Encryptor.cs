namespace Zephra;

/// <summary>Encrypts and decrypts messages between the game and the studio's control centre.</summary>
public static class Encryptor
{
    static readonly TextCipher cipher = new(Configuration.Get("controlCentreKey", ""));

    public static string Encrypt(string s) => cipher.Encrypt(s);

    /// <summary>Throws if the text is damaged or was encrypted with another key.</summary>
    public static string Decrypt(string s) => cipher.Decrypt(s);
}
