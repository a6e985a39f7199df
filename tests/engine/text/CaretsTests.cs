/*
 * Checks where a caret may stand in laid out text, how it steps from place to place, where it is
 * drawn and which place a click finds. The tests lay out a text with Of, on one endless line
 * unless a width is given, and question the resulting Carets. Places are indices into the UTF-16
 * string, so an emoji family can span eight of them. Tests with both writing directions compare
 * drawn positions instead of indices, because one position on the screen can belong to two places
 * in the text.
 */
using SkiaSharp;

namespace Zephra.Engine.Tests;

public sealed class CaretsTests
{
    static readonly TextStyle style = new(30) { Literal = true };

    static Carets Of(string text, float width = float.PositiveInfinity) => new Paragraph(text, style, width).Carets;

    /// <summary>The expected numbers are all positions of the caret. A letter with its marks is one step, and so is an emoji.</summary>
    [Theory]
    [InlineData("ab", "0 1 2")]
    [InlineData("e\u0301a", "0 2 3")]
    [InlineData("a👨‍👩‍👧b", "0 1 9 10")]
    [InlineData("ffi", "0 1 2 3")]
    [InlineData("ที่นี่", "0 3 6")]
    [InlineData("각나", "0 1 2")]
    [InlineData("a\nb\n", "0 1 2 3 4")]
    [InlineData("", "0")]
    public void Carets_stand_between_letters(string text, string places)
    {
        var carets = Of(text);
        var found = new List<int> { 0 };
        while (carets.After(found[^1]) is var next && next > found[^1]) found.Add(next);
        Assert.Equal(places, string.Join(' ', found));
        for (int i = 1; i < found.Count; i++) Assert.Equal(found[i - 1], carets.Before(found[i]));
        Assert.Equal(0, carets.Before(0));
    }

    /// <summary>Halves of characters, the line ends of all systems, and marks that change the direction without an end.</summary>
    [Theory]
    [InlineData("\ud83da\udc68")]
    [InlineData("a\r\nb\rc\u2029d")]
    [InlineData("\u2067a\n\u2069b\u202e")]
    [InlineData("\0\u200f\ufffc\uffff")]
    public void Whatever_is_written_has_carets(string text)
    {
        var carets = Of(text, 40);
        int at = 0;
        // A step covers at least one char, so text.Length steps are enough to reach the end; the
        // surplus ones must stay there. A caret stuck at a lone surrogate or a line end would
        // leave at too small.
        for (int steps = 0; steps < text.Length; steps++) at = carets.After(at);
        Assert.Equal(text.Length, at);
    }

    [Theory]
    [InlineData("office waffle")]
    [InlineData("שלום 24 עולם")]
    [InlineData("مرحبا لا")]
    [InlineData("one אבג 24 two")]
    [InlineData("ประเทศไทยมีนักเล่นเกม")]
    public void A_click_finds_the_place_where_the_caret_is_drawn(string text)
    {
        var carets = Of(text);
        HashSet<float> seen = [];
        // After stays at the end of the text, so the last place is left by adding 1; otherwise the
        // loop would not finish.
        for (int i = 0; i <= text.Length; i = i == text.Length ? i + 1 : carets.After(i))
        {
            var box = carets.Box(i);
            if (!seen.Add(MathF.Round(box.Left))) continue; // where the direction changes, two places in the text are at the same position
            Assert.Equal(MathF.Round(box.Left), MathF.Round(carets.Box(carets.At(new(box.Left, box.MidY))).Left));
        }
        // The loop passes over repeated positions, so a layout with all its carets in one spot
        // would slip through without this count. The lower limit leaves room for marks without a
        // place of their own and for changes of direction.
        Assert.InRange(seen.Count, text.EnumerateRunes().Count() * 0.6, text.Length + 1);
    }

    [Theory]
    [InlineData("abc")]
    [InlineData("אבג")]
    [InlineData("one אבג 24 two")]
    [InlineData("אב one two ג")]
    public void Arrows_move_the_caret_to_their_side(string text)
    {
        var carets = Of(text);
        // A point far to the left finds the leftmost caret, which in a Hebrew text is not index 0.
        // From there the walk goes by what is seen, not by the order of the string.
        int most = carets.At(new(-100, 5));
        float x = carets.Box(most).Left;
        for (int steps = 0; steps < text.Length - 3; steps++)
        {
            int next = carets.Beside(most, toRight: true);
            // One step has to move visibly to the right, but by no more than 60, so it neither
            // stands still nor skips a piece of the line.
            Assert.InRange(carets.Box(next).Left, x + 1, x + 60);
            Assert.Equal(x, carets.Box(carets.Beside(next, toRight: false)).Left, 0.1f);
            (most, x) = (next, carets.Box(next).Left);
        }
    }

    [Fact]
    public void Carets_go_on_to_the_next_line()
    {
        // At width 60 the text breaks after the space: place 3 is the last on the first line,
        // place 4 the first on the second.
        var carets = Of("one two", 60);
        Assert.True(carets.Box(4).Top > carets.Box(3).Top);
        Assert.Equal(4, carets.Beside(3, toRight: true));
        Assert.Equal(3, carets.Beside(4, toRight: false));
        // A click beyond the end of the first line must give 3, since 4 is drawn on the next line.
        // Far below the text it gives the very end, 7.
        Assert.Equal(3, carets.At(new(500, 5)));
        Assert.Equal(7, carets.At(new(500, 500)));
        Assert.True(Of("one\n").Box(4).Top > carets.Box(3).Top);
    }

    [Theory]
    [InlineData("one two", 0, 5, 1)]
    [InlineData("one\ntwo", 2, 5, 2)]
    [InlineData("one אבג two", 2, 6, 2)]
    [InlineData("one two", 3, 3, 0)]
    public void Selected_letters_share_boxes(string text, int from, int to, int count)
    {
        // Select adds its boxes to the given list. In "one אבג two", places 2 to 6 cover "e " and
        // the first two Hebrew letters; these are drawn to the right of the third, which is not
        // selected, so the gap makes two boxes.
        List<SKRect> boxes = [];
        Of(text).Select(from, to, boxes);
        Assert.Equal(count, boxes.Count);
    }
}
