/*
 * Pins the AES helpers to one known result and checks round trips and damaged input.
 */
using System.Security.Cryptography;
using System.Text;
using QarthModule.Security;

namespace Zephra.Game.Tests;

public class CryptoTests
{
    static readonly byte[] key = Encoding.ASCII.GetBytes("0123456789abcdef");

    [Fact]
    public void TextsAreEncipheredAsThePeersExpect() =>
        Assert.Equal("RrKxgQZZTHoBp46hsWAbAw==", Convert.ToBase64String(Crypto.EncryptStringWithAES("hello wörld", key, key)));

    /// <summary>
    /// Lengths follow from whole blocks of 16 bytes in Base64: 16 letters are padded to 32 bytes,
    /// hence 44 characters.
    /// </summary>
    [Theory]
    [InlineData("", 24)]
    [InlineData("sixteen letters!", 44)]
    [InlineData("한국어 ü", 24)]
    public void TextsComeBack(string text, int length)
    {
        string enciphered = Crypto.EncryptWithAES(text);
        Assert.Equal(length, enciphered.Length);
        Assert.Equal(text, Crypto.DecryptWithAES(enciphered));
    }

    [Fact]
    public void DamagedTextsFail()
    {
        Assert.Throws<FormatException>(() => Crypto.DecryptWithAES("?"));
        // Valid Base64, but its three bytes are no whole block.
        Assert.ThrowsAny<CryptographicException>(() => Crypto.DecryptWithAES("AAAA"));
    }
}
