namespace Zephra;

/// <summary>The cipher that the game shares with the makers' control centre.</summary>
public static class Encryptor
{
    static readonly TextCipher cipher = new(Configuration.Get("controlCentreKey", ""));

    public static string Encrypt(string s) => cipher.Encrypt(s);

    /// <summary>Fails where the text is damaged or was enciphered with another key.</summary>
    public static string Decrypt(string s) => cipher.Decrypt(s);
}
