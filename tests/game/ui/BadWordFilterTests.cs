/*
 * Checks that a bad word is found in capitals or beside punctuation and underscores, but not
 * within a longer word, in a foreign sentence, between tags or in blank text.
 */
namespace Zephra.Game.Tests;

public sealed class BadWordFilterTests
{
    [Theory]
    [InlineData("Marisol", false)]
    [InlineData("FUCK off", true)]
    [InlineData("oh_Fuck!", true)]
    [InlineData("shitake", false)]
    [InlineData("Du bist ein Ass! Dick und Doof sind es auch, das vergaß ich.", false)]
    [InlineData("Le député est en retard au pique-nique.", false)]
    [InlineData("¡Qué espectáculo más ridículo! Voy a bañarse.", false)]
    [InlineData("   ", false)]
    [InlineData("", false)]
    [InlineData("<b>안녕</b>", false)]
    public void Only_whole_words_are_bad(string text, bool isBad) => Assert.Equal(isBad, BadWordFilter.IsContainBadWord(text));
}
