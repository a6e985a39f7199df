using System.Security.Cryptography;
using QarthModule.Security;

namespace Zephra.Game.Tests;

public class CryptoTests
{
    [Fact]
    public void TextsAreEncipheredAsThePeersExpect() =>
        Assert.Equal("RrKxgQZZTHoBp46hsWAbAw==", new TextCipher("0123456789abcdef").Encrypt("hello wörld"));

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
    public void TheMarkThatSomePeersBeginWithIsntPartOfTheText() =>
        Assert.Equal("abc", Crypto.DecryptWithAES(Crypto.EncryptWithAES("\uFEFFabc")));

    [Fact]
    public void DamagedTextsFail()
    {
        Assert.Throws<FormatException>(() => Crypto.DecryptWithAES("?"));
        Assert.ThrowsAny<CryptographicException>(() => Crypto.DecryptWithAES("AAAA"));
    }
}
