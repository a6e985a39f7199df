/*
 * Checks that SearchText.Contains finds a text although the search is typed with other capitals,
 * accents, letter widths, kana or Arabic letter forms, and that it still keeps different words
 * apart.
 */
namespace Zephra.Engine.Tests;

public sealed class SearchTextTests
{
    /// <summary>
    /// The first string is the text, and all the others must be found in it; a failure names the
    /// search. One letter may match several: "ß" is found as "ss", "œ" as "oe", and the half-width
    /// pair "ｶﾞ" stands for the single "が".
    /// </summary>
    [Theory]
    [InlineData("Kite Club", "KITE cl")]
    [InlineData("Höhenflieger", "hohen", "höhen", "HÖHEN", "ho\u0308hen")]
    [InlineData("Straßenkatzen", "strasse", "STRASSE", "straße", "STRAẞE")]
    [InlineData("Les Étoiles du Cœur", "etoile", "coeur", "CŒUR")]
    [InlineData("Campeones de España", "espana", "ESPAÑA")]
    [InlineData("Łódź", "lodz")]
    [InlineData("Ёлки", "елки", "ЕЛКИ", "ёлки")]
    [InlineData("Ракета", "РАКЕТ")]
    [InlineData("ネコ", "ねこ", "ﾈｺ", "ネコ")]
    [InlineData("ねこのガッツ", "ネコ", "がっつ", "ｶﾞｯﾂ")]
    [InlineData("ＡＢＣ　１２", "abc 12")]
    [InlineData("Abc 12", "ａｂｃ　１２")]
    [InlineData("أبطال الكرة", "ابطال", "أبطال", "الكره", "أَبْطَال", "أبطـــال")]
    [InlineData("إلى النهاية", "الي", "النهايه")]
    [InlineData("مؤمن الرائع", "مومن", "الرايع")]
    [InlineData("한국 팀", "한국", "팀")]
    [InlineData("น้ำใจ", "น้ำ")]
    [InlineData("🪁 Kites", "🪁", "kites")]
    public void A_text_is_found_as_players_type_it(string text, params string[] searches) =>
        Assert.All(searches, wanted => Assert.True(SearchText.Contains(text, wanted), wanted));

    /// <summary>In Thai and Japanese, a mark above a letter makes another word.</summary>
    [Theory]
    [InlineData("Kite Club", "kites")]
    [InlineData("ガラス", "カラス")]
    [InlineData("ป่า", "ปา")]
    [InlineData("أبطال", "بطلا")]
    public void Another_word_is_not_found(string text, string wanted) => Assert.False(SearchText.Contains(text, wanted));
}
