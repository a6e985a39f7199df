using System.Security.Cryptography;
using System.Text;

namespace QarthModule.Security;

/// The form in which messages travel to the cloud functions and back: Base64, enciphered, as Base64 again. Both ends are configured with
/// one key of 16 characters, which serves as the start value too: equal messages look alike. Use it for nothing else.
public static class Crypto
{
    static readonly byte[] keyIV = Encoding.ASCII.GetBytes(Configuration.Get("cloudFunctionKey", ""));

    public static string EncryptWithAES(byte[] data) => EncryptWithAES(Convert.ToBase64String(data));
    public static string EncryptWithAES(string dataText) => Convert.ToBase64String(EncryptStringWithAES(dataText, keyIV, keyIV));

    /// Fails where the text is damaged or was enciphered with another key.
    public static string DecryptWithAES(string base64Encrypted) =>
        DecryptStringWithAES(Convert.FromBase64String(base64Encrypted), keyIV, keyIV);

    public static byte[] EncryptStringWithAES(string text, byte[] key, byte[] iv)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        return aes.EncryptCbc(Encoding.UTF8.GetBytes(text), iv);
    }

    public static string DecryptStringWithAES(byte[] data, byte[] key, byte[] iv)
    {
        using var aes = Aes.Create();
        aes.Key = key;
        using var plain = new StreamReader(new MemoryStream(aes.DecryptCbc(data, iv)));
        return plain.ReadToEnd();
    }
}
