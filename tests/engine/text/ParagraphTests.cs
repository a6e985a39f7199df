/*
 * Checks how text becomes lines and runs: fonts, line breaks, shrinking, tags, links, emoji and
 * writing from right to left. Paragraph answers questions about size, lines and links, while
 * Typeset shows the single runs and lines behind them. Most expected sizes are not fixed numbers
 * but multiples of what Width measures for the same or a similar text, so they hold whatever the
 * fonts are. Fonts is shared by the whole process, so a test that changes it has to put it back.
 */
using SkiaSharp;
using Topten.RichTextKit.Utils;

namespace Zephra.Engine.Tests;

public sealed class ParagraphTests
{
    static readonly TextStyle plain = new(27);

    /// <summary>
    /// Turns the code points of a run back into a string, in the order of the text and not of the
    /// screen.
    /// </summary>
    static string Letters(Typeset.Run run) => Utf32Utils.FromUtf32(run.Letters.CodePoints);

    /// <summary>
    /// Without a width limit nothing wraps or shrinks, so this is the natural width that other
    /// tests take a share of.
    /// </summary>
    static float Width(string text, string? font = null) => new Paragraph(text, plain with { Font = font }).Size.X;

    [Fact]
    public void Fonts_come_and_go_while_the_program_runs()
    {
        const string text = "Zephra 12", font = "thai";
        float own = Width(text, font), usual = Width(text);
        Assert.NotEqual(usual, own);
        // A style may go on naming a font that has been removed; its text then falls back to the
        // usual font. The font is added again for the tests that follow.
        Fonts.Remove(font);
        Assert.Equal(usual, Width(text, font));
        Fonts.Add(font);
        Assert.Equal(own, Width(text, font));
        Assert.Throws<FileNotFoundException>(() => Fonts.Add("none"));
    }

    [Fact]
    public void A_line_longer_than_the_width_breaks()
    {
        const string text = "Do you want to leave your team?";
        float width = Width(text);
        var broken = new Paragraph(text, plain, width * 0.6f);
        Assert.Equal(2, broken.LineCount);
        // The lower limit shows that the text breaks near its middle or later, not after the first
        // word.
        Assert.InRange(broken.Size.X, width / 3, width * 0.6f);
        Assert.Equal(3, new Paragraph("one\n\nthree", plain).LineCount);
        // A line break at the end opens another, empty line, and an empty text is already one line
        // high; hence the factor 2.
        Assert.Equal(new Paragraph("", plain).Size.Y * 2, new Paragraph("line\n", plain).Size.Y, 0.01f);
    }

    [Theory]
    [InlineData("Are you sure you want to quit?", 0.85f)]
    [InlineData("Two lines\nAre you sure you want to quit?", 0.85f)]
    public void No_word_is_left_alone_in_the_middle(string text, float share)
    {
        float width = Width(text) * share;
        // At 85 percent of its width the sentence needs a second line. Aligned left, the first
        // line is filled up; centred, the same number of lines is evened out, so the widest one is
        // clearly narrower.
        var centred = new Paragraph(text, plain, width);
        var atLeft = new Paragraph(text, plain with { Align = new(0, 0.5f) }, width);
        Assert.Equal(atLeft.LineCount, centred.LineCount);
        Assert.InRange(centred.Size.X, 0, atLeft.Size.X * 0.8f);
    }

    [Theory]
    [InlineData("Unbreakable", 0.9f, 1)]
    [InlineData("Unbreakable", 0.65f, 1)]
    [InlineData("Unbreakable", 0.5f, 2)]
    [InlineData("1234567", 0.65f, 1)]
    public void A_word_shrinks_a_little_before_it_breaks(string word, float share, int lines)
    {
        // At 0.9 and 0.65 of its width the word still fits on one line with smaller letters; at
        // 0.5 it would get too small and is broken in two.
        float width = Width(word) * share;
        var fitted = new Paragraph(word, plain, width);
        Assert.Equal(lines, fitted.LineCount);
        Assert.InRange(fitted.Size.X, 0, width);
        // The height of one line tells the scale: it must be below the normal one, but not under
        // about 0.6. The broken word is shrunk as well.
        Assert.InRange(fitted.Size.Y / lines, plain.Size * plain.LineHeight * 0.59f, plain.Size * plain.LineHeight * 0.99f);
    }

    /// <summary>
    /// In a box for one line, the game's own texts shrink instead of being broken. A text with line breaks of its own keeps them.
    /// </summary>
    [Theory]
    [InlineData("PLAY ON", 1.9f, 1)]
    [InlineData("PLAY ON", 2.4f, 2)]
    [InlineData("PLAY\nON", 1.9f, 2)]
    public void A_box_for_one_line_holds_one(string text, float height, int lines) =>
        Assert.Equal(lines, new Paragraph(text, plain, Width("PLAY ON") * 0.65f, plain.Size * height).LineCount);

    [Fact]
    public void What_does_not_fit_into_the_lines_ends_in_dots()
    {
        var cut = new Paragraph("A name that is much too long for its row", plain with { MaxLines = 1 }, 200);
        Assert.Equal(1, cut.LineCount);
        // The lower limit makes sure that the row is used up before the dots, not cut after the
        // first words.
        Assert.InRange(cut.Size.X, 150, 200);
    }

    /// <summary>
    /// Tags closed in the wrong order, closed without being opened or given an unreadable value
    /// vanish too, and leave the width of the bare words.
    /// </summary>
    [Theory]
    [InlineData("<color=#f86605>one</color> <b><u>two</u></b>", "one two")]
    [InlineData("<color=red><link=\"TOS\">one</color></link>", "one")]
    [InlineData("</color></size>one</b>", "one")]
    [InlineData("<color=#zz><size=x>one", "one")]
    public void Tags_are_not_seen(string text, string seen) => Assert.Equal(Width(seen), Width(text), 0.1f);

    /// <summary>
    /// An unknown name, a tag without an end and a lone bracket must measure the same as with
    /// Literal, where no tags are looked for.
    /// </summary>
    [Theory]
    [InlineData("I <3 you")]
    [InlineData("<name> <color=")]
    [InlineData("a < b > c")]
    public void What_is_no_tag_is_text(string text) =>
        Assert.Equal(new Paragraph(text, plain with { Literal = true }).Size, new Paragraph(text, plain).Size);

    [Fact]
    public void What_players_write_is_shown_as_it_is()
    {
        const string name = "<size=99>me</size> <3";
        var literal = new Paragraph(name, plain with { Literal = true }).Size;
        // Escape lets a name stand inside a text with tags without its own tags taking effect.
        Assert.Equal(literal, new Paragraph($"<b>{Tags.Escape(name)}</b>", plain).Size);
        // Equal sizes alone could also mean that both lost the tags. More than three times the
        // width of "me" proves that they are written out.
        Assert.True(literal.X > Width("me") * 3);
    }

    /// <summary>The long word is broken, so that the rest of the text keeps its size.</summary>
    [Fact]
    public void A_long_word_of_a_player_shrinks_nothing()
    {
        var written = new Paragraph($"Level 224! Y{new string('E', 30)}S!", plain with { Literal = true }, Width("EEEEEEEEEEEEEEEEEEEE"));
        // The long word is wider than the twenty letters that fit on a line. A height of exactly
        // three normal lines shows that nothing was scaled down.
        Assert.Equal((3, plain.Size * plain.LineHeight * 3), (written.LineCount, written.Size.Y));
    }

    [Fact]
    public void Tags_change_sizes()
    {
        // The plain size is 27, so size 54 doubles the width. A line height set by a tag holds for
        // its own line, giving 35 + 25, and a sprite is as wide as the text size.
        Assert.Equal(Width("ab") * 2, Width("<size=54>ab</size>"), 0.1f);
        Assert.Equal(35 + 25, new Paragraph("<line-height=35>a\n<line-height=25>b", plain).Size.Y, 0.01f);
        Assert.Equal(Width("a") + 27, Width("a<sprite=0>"), 0.1f);
    }

    [Fact]
    public void Links_are_found_where_they_are_drawn()
    {
        var text = new Paragraph("See <link=\"TOS\">terms</link>, <link=\"Ads\">ads</link>", plain);
        // The points are measured from the upper left corner of the text. "See te" ends inside the
        // word "terms", and 5 before the right edge lies inside "ads"; the same x above the text
        // finds nothing.
        float y = text.Size.Y / 2;
        Assert.Null(text.LinkAt(new(5, y)));
        Assert.Equal("TOS", text.LinkAt(new(Width("See te"), y)));
        Assert.Equal("Ads", text.LinkAt(new(text.Size.X - 5, y)));
        Assert.Null(text.LinkAt(new(text.Size.X - 5, -y)));
    }

    [Theory]
    [InlineData("Łódź Привет Γειά Üß½€")]
    [InlineData("레벨 완료")]
    [InlineData("レベルクリア 漢字")]
    [InlineData("关卡完成！你想离开队伍吗？")]
    [InlineData("กำลังโหลด")]
    [InlineData("هل تريد مغادرة الفريق؟")]
    [InlineData("हर दिन एक नई उड़ान")]
    [InlineData("👍🌟🎉")]
    [InlineData("★♥☺♪→…“”’×")]
    public void Every_script_has_its_letters(string text)
    {
        // Glyph 0 is what a font gives for a character it doesn't have, so one zero means that no
        // fitting font was chosen for that letter.
        foreach (var run in new Typeset(text, plain, 500, 100).Runs)
            Assert.DoesNotContain((ushort)0, run.Letters.Glyphs.ToArray());
    }

    /// <summary>The Chinese font would draw boxes for these characters.</summary>
    [Theory]
    [InlineData("Tab\there")]
    [InlineData("x\u0323y")]
    public void No_font_of_a_language_spoils_a_name(string name)
    {
        // The usual font is shared by all tests, so it is put back even when an assertion fails;
        // otherwise later tests would measure with the Chinese one.
        string usual = Fonts.Usual;
        Fonts.Usual = "chinese";
        try
        {
            foreach (var run in new Typeset(name, plain with { Literal = true }, 500, 100).Runs)
                Assert.DoesNotContain((ushort)0, run.Letters.Glyphs.ToArray());
        }
        finally
        {
            Fonts.Usual = usual;
        }
    }

    /// <summary>The mark \u202E turns the order of the letters round, but has no width itself.</summary>
    [Theory]
    [InlineData("👩‍🚀", "👍")]
    [InlineData("🇰🇷", "👍")]
    [InlineData("🏳️‍🌈", "👍")]
    [InlineData("Mi\u200Ba", "Mia")]
    [InlineData("\u202Egnp", "gnp")]
    public void Signs_of_many_parts_are_one_and_marks_of_direction_none(string text, string asWideAs) =>
        Assert.Equal(Width(asWideAs), Width(text), 6f);

    /// <summary>
    /// Draws the text into a picture of 60 by 60 and returns its pixels, for what sizes and glyph
    /// numbers can't tell: whether something is visible, and in which colours.
    /// </summary>
    static SKColor[] Draw(string text)
    {
        using var surface = SKSurface.Create(new SKImageInfo(60, 60));
        new Paragraph(text, plain).Draw(surface.Canvas, new(0, 0, 60, 60));
        using var drawn = surface.Snapshot();
        using var pixels = SKBitmap.FromImage(drawn);
        return pixels.Pixels;
    }

    [Fact]
    public void What_no_font_knows_is_a_box() => Assert.Contains(Draw("ጤ"), pixel => pixel.Alpha > 128);

    /// <summary>The first font also contains the second emoji, but without colours.</summary>
    [Theory]
    [InlineData("👍")]
    [InlineData("☀️")]
    public void Emoji_have_their_colours(string emoji) =>
        Assert.Contains(Draw(emoji), pixel => pixel is { Red: > 200, Green: > 150, Blue: < 100 });

    [Theory]
    [InlineData("one אב 24 ג two", "one | ג|24|אב | two")]
    [InlineData("אב 24 ג one two ג.", " ג.|one two| ג |24|אב ")]
    [InlineData("one 24 two", "one 24 two")]
    [InlineData("אב {0} ג", " ג|<b>me</b>!|אב ")]
    [InlineData("\u2066אב two!", "|אב| two!")]
    [InlineData("\u2067one אב", " אב|one")]
    public void Letters_read_from_right_to_left_stand_in_order(string text, string runs)
    {
        // Only the text with {0} takes up the name. It is escaped, so its brackets are letters,
        // and it has to stay in one piece between the Hebrew words.
        text = string.Format(text, Tags.Escape("<b>me</b>!"));
        // Sorting by X gives the order on the screen from left to right. Within a run the letters
        // keep the order of the text, so "אב 24 ג" is seen as " ג|24|אב ".
        var seen = new Typeset(text, plain, 1000, 100).Runs.OrderBy(run => run.X).Select(Letters);
        // The left-to-right mark and the word joiner can't be seen and are taken out before
        // comparing.
        Assert.Equal(runs, string.Join('|', seen).Replace("\u200E", "").Replace("\u2060", ""));
    }

    /// <summary>The text itself is at the left or the right side of its box.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Lines_read_from_right_to_left_begin_at_the_right(float align)
    {
        var set = new Typeset("אב אב\nאב", plain with { Align = new(align, 0.5f) }, 1000, 100);
        Assert.Equal(2, set.Lines.Count);
        // The right end of both lines must meet the right edge of the set, whichever side the set
        // itself is aligned to.
        Assert.All(set.Lines, line => Assert.Equal(set.Width, line.Left + line.Width, 0.01f));
    }

    [Fact]
    public void Korean_words_stay_whole()
    {
        const string text = "팀을 떠나시겠습니까? 모아 둔 별은 모두 팀에 남고 다시 돌아올 수 없습니다.";
        // Tries ten widths from 200 to 470, so that the breaks fall at many different words.
        for (float width = 200; width < 500; width += 30)
        {
            var set = new Typeset(text, plain, width, 1000);
            Assert.InRange(set.Lines.Count, 2, 6);
            var lines = set.Lines.Select(line => string.Concat(set.Runs.Where(run => run.Line == line).Select(Letters)));
            // Line ends count as gaps between words here. A word broken across two lines would
            // come out as two pieces and no longer match the split text.
            Assert.Equal(text.Split(' '), lines.SelectMany(line => line.Split(' ', '\n')).Where(word => word != ""));
        }
    }

    [Fact]
    public void Thai_breaks_between_syllables()
    {
        const string text = "ประเทศไทยมีนักเล่นเกมที่เก่งมากและพวกเขาเล่นทุกวัน";
        var set = new Typeset(text, plain, Width(text) * 0.4f, 1000);
        // A scale of 1 rules out that the text was shrunk to fit instead of being broken.
        Assert.Equal(1, set.Scale);
        Assert.InRange(set.Lines.Count, 3, 4);
        // In this text the lines after the first should begin with one of the vowels written
        // before their consonant. Such a vowel opens a syllable, so a break inside a syllable is
        // noticed.
        foreach (var line in set.Lines.Skip(1))
            Assert.Contains((char)set.Runs.First(run => run.Line == line).Letters.CodePoints[0], "เแโใไ");
    }

    [Theory]
    [InlineData("すべてのボールをすぐに呼び戻します。", "すべての|ボールを|すぐに|呼び戻します。")]
    [InlineData("毎日3個からお知らせと受け取り", "毎日|3個から|お知らせと|受け取り")]
    [InlineData("プレミアムパス、シーズン3", "プレミアムパス、|シーズン3")]
    [InlineData("<color=red>宝石ブロック</color>が「音」を呼ぶ！", "宝石|ブロックが|「音」を|呼ぶ！")]
    public void Japanese_breaks_between_words(string text, string words)
    {
        string[] pieces = words.Split('|');
        for (float share = 0.95f; share > 0.5f; share -= 0.05f)
        {
            var set = new Typeset(text, plain, Width(text) * share, 1000);
            int length = 0;
            foreach (var line in set.Lines)
            {
                // The length so far is where the line begins, and it must be the start of one of
                // the words. For "毎日|3個から|お知らせと|受け取り" the allowed starts are 0, 2, 6 and 11.
                Assert.Contains(length, pieces.Select((_, i) => string.Concat(pieces[..i]).Length));
                // The word joiner U+2060 can be among the code points of a run but not in the
                // expected words, so counting it would shift the later starts.
                length += set.Runs.Where(run => run.Line == line)
                    .Sum(run => run.Letters.CodePoints.AsSpan().ToArray().Count(c => c != 0x2060));
            }
        }
    }
}
