namespace Zephra.Game.Tests;

public class OwnLinksTests
{
    /// <summary>A folder's name is a name, whatever is in it.</summary>
    [Fact]
    public void AnEntryStartsTheGameAndNothingElse() => Assert.Contains("""
        Exec="/home/a b/\\"%%n\\$HOME\\`\\\\/Zephra" %u
        MimeType=x-scheme-handler/zephra-wexa;
        """, OwnLinks.Entry("""/home/a b/"%n$HOME`\/Zephra"""));
}
