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
    public string Encrypt(string text)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), key));
    }

    /// <summary>Fails where the text is damaged or was enciphered with another key.</summary>
    public string Decrypt(string base64)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        using var text = new StreamReader(new MemoryStream(aes.DecryptCbc(Convert.FromBase64String(base64), key)));
        return text.ReadToEnd(); // without the mark that some begin a text with
    }
}
