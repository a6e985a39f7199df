using System.Security.Cryptography;
using System.Text;

namespace Zephra.Engine;

/// <summary>
/// Hides texts on their way between two ends that share a key of 16 characters. The key serves as the start value too, so equal texts look
/// alike; use it for nothing else.
/// </summary>
public sealed class TextCipher(string key)
{
    readonly byte[] key = Encoding.ASCII.GetBytes(key);

    /// <summary>As Base64.</summary>
    public string Encrypt(string text) => Convert.ToBase64String(Encrypt(text, key, key));

    /// <summary>Fails where the text is damaged or was enciphered with another key.</summary>
    public string Decrypt(string base64) => Decrypt(Convert.FromBase64String(base64), key, key);

    public static byte[] Encrypt(string text, byte[] key, byte[] start)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(Encoding.UTF8.GetBytes(text), start);
    }

    public static string Decrypt(byte[] enciphered, byte[] key, byte[] start)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        using var text = new StreamReader(new MemoryStream(aes.DecryptCbc(enciphered, start)));
        return text.ReadToEnd(); // without the mark that some begin a text with
    }
}
