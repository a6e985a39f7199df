using System.Security.Cryptography;
using System.Text;

namespace Zephra.Engine;

/// <summary>
/// Encrypts texts between two ends that share a key of 16 characters (AES-128-CBC). The key is the initialisation vector, too, so equal
/// texts give equal results: don't use this class for anything new.
/// </summary>
public sealed class TextCipher(string key)
{
    readonly byte[] key = Encoding.ASCII.GetBytes(key);

    /// <summary>Encrypts a text, and returns it as Base64.</summary>
    public string Encrypt(string text) => Convert.ToBase64String(Encrypt(text, key, key));

    /// <summary>Decrypts a text from Base64. Throws in most cases if the text is damaged or was encrypted with another key.</summary>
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
        return text.ReadToEnd(); // skips the byte order mark that some texts begin with
    }
}
