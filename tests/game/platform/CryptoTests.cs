/*
 * Checks that the ciphers give a fixed result for a fixed key, that texts survive the way there
 * and back, and that damaged ones raise exceptions.
 */
using System.Security.Cryptography;
using QarthModule.Security;

namespace Zephra.Game.Tests;

public sealed class CryptoTests
{
    [Fact]
    public void Texts_are_enciphered_as_the_peers_expect() =>
        Assert.Equal("RrKxgQZZTHoBp46hsWAbAw==", new TextCipher("0123456789abcdef").Encrypt("hello wörld"));

    /// <summary>
    /// Padding always adds at least a byte: 16 letters fill two blocks, and these 32 bytes make 44
    /// characters in Base64.
    /// </summary>
    [Theory]
    [InlineData("", 24)]
    [InlineData("sixteen letters!", 44)]
    [InlineData("한국어 ü", 24)]
    public void Texts_come_back(string text, int length)
    {
        string enciphered = Crypto.EncryptWithAES(text);
        Assert.Equal(length, enciphered.Length);
        Assert.Equal(text, Crypto.DecryptWithAES(enciphered));
    }

    [Fact]
    public void The_mark_that_some_peers_begin_with_is_not_part_of_the_text() =>
        Assert.Equal("abc", Crypto.DecryptWithAES(Crypto.EncryptWithAES("\uFEFFabc")));

    [Fact]
    public void Damaged_texts_fail()
    {
        Assert.Throws<FormatException>(() => Crypto.DecryptWithAES("?"));
        // This is valid Base64, but its 3 bytes aren't a whole block.
        Assert.ThrowsAny<CryptographicException>(() => Crypto.DecryptWithAES("AAAA"));
    }
}
