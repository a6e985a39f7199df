namespace Zephra.Game.Tests;

public class BadWordFilterTests
{
    [Theory]
    [InlineData("Marisol", false)]
    [InlineData("FUCK off", true)]
    [InlineData("oh_Fuck!", true)]
    [InlineData("shitake", false)]
    [InlineData("   ", false)]
    [InlineData("", false)]
    [InlineData("<b>안녕</b>", false)]
    public void OnlyWholeWordsAreBad(string text, bool isBad) => Assert.Equal(isBad, BadWordFilter.IsContainBadWord(text));
}
