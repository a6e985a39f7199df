namespace QarthModule.Security;

/// <summary>
/// Encrypts messages to the cloud functions and decrypts their answers. Bytes are turned into Base64 text before the encryption. Encrypted
/// texts are Base64, too.
/// </summary>
public static class Crypto
{
    static readonly TextCipher cipher = new(Configuration.Get("cloudFunctionKey", ""));

    public static string EncryptWithAES(byte[] data) => EncryptWithAES(Convert.ToBase64String(data));
    public static string EncryptWithAES(string dataText) => cipher.Encrypt(dataText);

    /// <summary>Throws if the text is damaged or was encrypted with another key.</summary>
    public static string DecryptWithAES(string base64Encrypted) => cipher.Decrypt(base64Encrypted);

    // ---- With another key and initialisation vector, 16 bytes each ----

    public static byte[] EncryptStringWithAES(string text, byte[] key, byte[] iv) => TextCipher.Encrypt(text, key, iv);
    public static string DecryptStringWithAES(byte[] encrypted, byte[] key, byte[] iv) => TextCipher.Decrypt(encrypted, key, iv);
}
