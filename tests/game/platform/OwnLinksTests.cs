namespace Zephra.Game.Tests;

public class OwnLinksTests
{
    /// <summary>Special characters in a folder's name stay a part of the name.</summary>
    [Fact]
    public void AnEntryStartsTheGameAndNothingElse() => Assert.Contains("""
        Exec="/home/a b/\\"%%n\\$HOME\\`\\\\/Zephra" %u
        MimeType=x-scheme-handler/zephra-wexa;
        """, OwnLinks.Entry("""/home/a b/"%n$HOME`\/Zephra"""));
}
