using System.Globalization;
using System.Text.RegularExpressions;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// <summary>
/// A text that is broken into lines, with a position for each glyph run. If a word would have to be broken, or the lines don't fit, the
/// font size is reduced first.
/// </summary>
sealed partial class Typeset
{
    /// <summary>The smallest factor to which the font size is reduced so that a text fits.</summary>
    public const float MinScale = 0.6f;

    /// <summary>The smallest factor for texts by players: anybody can type a long word, and the rest should stay readable.</summary>
    public const float MinLiteralScale = 0.8f;

    const float ScaleStep = 0.05f;

    const char FirstKorean = '\uAC00', LastKorean = '\uD7A3';

    /// <summary>The number of steps in the binary search for the best width.</summary>
    const int BalanceSteps = 5;

    /// <summary>The distance from the middle of a line down to the baseline, in relation to the font size.</summary>
    public const float Baseline = 0.378f;

    public readonly record struct Line(float Top, float Height, float Baseline, float Left, float Width);
    public readonly record struct Run(FontRun Letters, Line Line, float X);

    readonly TextStyle style;
    readonly TextBlock block;
    readonly int lineEnds;

    public string Text { get; }
    public List<Line> Lines { get; } = [];
    public List<Run> Runs { get; } = [];
    public float Width { get; private set; }
    public float Height { get; private set; }

    /// <summary>Whether the text as a whole is read from right to left. Parts of it may be read in the other direction.</summary>
    public bool IsRightToLeft { get; }

    public ReadOnlySpan<int> CodePoints => block.CodePoints.AsSlice().AsSpan();

    /// <summary>
    /// The factor by which the font size was reduced. Positions and sizes in this class include it, but the glyphs in <see cref="Runs"/>
    /// don't.
    /// </summary>
    public float Scale { get; private set; } = 1;

    public Typeset(string text, TextStyle style, float width, float height)
    {
        this.style = style;
        // An accent that is a character of its own can only come from its letter's font. Of all fonts, the first has the most of them.
        string? usual = text.AsSpan().ContainsAnyInRange('\u0300', '\u036F') ? null : Fonts.Usual;
        block = new() { FontMapper = new Fonts.Mapper(style.Font ?? usual), Alignment = TextAlignment.Left };
        char mark = style.Literal || text == "" ? ' ' : text[0];
        // This removes control characters for the reading direction. Only one at the beginning of the text counts: the mark.
        Text = Clean(text);
        lineEnds = Text.Count('\n');
        text = Thai.WithBreaks(Text);
        var parts = style.Literal ? [(text, new TaggedStyle { FontSize = style.Size })] : Japanese.WithJoins(Tags.Read(text, style.Size));
        foreach (var (part, look) in parts.SelectMany(part => Emoji.Read(part.Text, part.Style))) block.AddText(part, look);
        // An empty line has a height, too.
        if (block.Length == 0 || CodePoints[^1] == '\n') block.AddText([Thai.Break], new TaggedStyle { FontSize = style.Size });
        IsRightToLeft = mark != Paragraph.LeftToRight && (mark == Paragraph.RightToLeft || BeginsAtRight(CodePoints));
        block.BaseDirection = IsRightToLeft ? TextDirection.RTL : TextDirection.LTR;

        if (width < float.PositiveInfinity)
        {
            block.MaxWidth = width;
            // Where players may write as much as they like, a long word is broken: otherwise it would make the whole text smaller.
            bool isWriting = style is { Literal: true, MaxLines: int.MaxValue };
            float smallest = style.Literal ? MinLiteralScale : MinScale;
            while (BreaksWords() && !isWriting || IsTooHigh(height))
                if (!Shrink(smallest)) break;
            if (Text.AsSpan().ContainsAnyInRange(FirstKorean, LastKorean)) KeepKoreanWords();
            else if (style is { Align.X: 0.5f, Literal: false } && block.LineCount > lineEnds + 1 && block.LineCount <= style.MaxLines)
                Balance();
        }
        if (block.LineCount > style.MaxLines) block.MaxLines = style.MaxLines;
        Arrange();
    }

    /// <summary>
    /// Replaces characters that would disturb the layout, since players write anything. Each is replaced by a single harmless one, so that
    /// positions in the text stay the same.
    /// </summary>
    static string Clean(string text)
    {
        const string nothing = "\u2060";
        // Some texts were cut in the middle of a surrogate pair, and half a character can't be drawn.
        if (text.AsSpan().ContainsAnyInRange('\uD800', '\uDFFF')) text = string.Concat(text.EnumerateRunes());
        return OtherLineEnd.Replace(Unneeded.Replace(text, nothing), "\n").Replace('\t', ' ');
    }

    /// <summary>
    /// Matches what the layout doesn't need: control characters for the reading direction, and the first half of a Windows line ending.
    /// </summary>
    [GeneratedRegex(@"[\u202A-\u202E\u2066-\u2069]|\r(?=\n)")] private static partial Regex Unneeded { get; }

    [GeneratedRegex(@"[\r\v\f\u0085\u2028\u2029]")] private static partial Regex OtherLineEnd { get; }

    /// <summary>
    /// Reduces the font size by a step. Returns false if the text is at its smallest. Instead of changing all fonts, this widens the box:
    /// the positions are multiplied by the scale later.
    /// </summary>
    bool Shrink(float least)
    {
        if (Scale < least + ScaleStep / 2) return false;
        block.MaxWidth *= Scale / (Scale - ScaleStep);
        Scale -= ScaleStep;
        return true;
    }

    /// <summary>
    /// Whether the text is too high for its box. If the box is too low for two lines in full size, the text has to fit on one line, in a
    /// smaller size if necessary.
    /// </summary>
    bool IsTooHigh(float height)
    {
        int count = block.LineCount;
        return count > style.MaxLines || count > 1 && HeightOf(count) * Scale > height || count > lineEnds + 1 && HeightOf(2) > height;
    }

    float HeightOf(int lines) => ((lines - 1) * style.LineHeight + 1) * style.Size;

    bool BreaksWords()
    {
        for (int i = 1; i < block.LineCount; i++)
            if (IsInWord(block.Lines[i].Start)) return true;
        return false;
    }

    /// <summary>Whether a position is in the middle of a word. Only works for Japanese and for scripts with spaces between words.</summary>
    bool IsInWord(int place)
    {
        return CodePoints[place - 1] == Japanese.Join || CodePoints[place] == Japanese.Join
            || IsPart(CodePoints[place - 1]) && IsPart(CodePoints[place]);

        // The scripts before Thai, and further letters of Latin and Greek.
        static bool IsPart(int c) => c is < 0xE00 or >= 0x1E00 and < 0x2000 && (IsLetter(c) || IsDigit(c));
    }

    /// <summary>Breaks Korean lines at spaces. They may be broken between any two letters, but are easier to read like this.</summary>
    void KeepKoreanWords()
    {
        for (int i = 1; i < block.LineCount; i++)
        {
            int start = block.Lines[i].Start, before = block.Lines[i - 1].Start;
            if (!IsKorean(CodePoints[start]) || !IsKorean(CodePoints[start - 1])) continue;
            int space = before + CodePoints[before..start].LastIndexOf(' ');
            if (space <= before) continue;
            var style = block.GetStyleAtOffset(space);
            block.DeleteText(space, 1);
            block.InsertText(space, "\n", style);
        }

        static bool IsKorean(int c) => c is >= FirstKorean and <= LastKorean;
    }

    /// <summary>Makes the lines of a centred text about equally long, which looks better than a last line with a single word.</summary>
    void Balance()
    {
        int count = block.LineCount;
        float wide = block.MaxWidth!.Value, narrow = wide * (count - 1) / count;
        for (int i = 0; i < BalanceSteps; i++)
        {
            float between = (narrow + wide) / 2;
            block.MaxWidth = between;
            if (block.LineCount == count && !BreaksWords()) wide = between;
            else narrow = between;
        }
        block.MaxWidth = wide;
    }

    static bool IsLetter(int c) => CharUnicodeInfo.GetUnicodeCategory(c) <= UnicodeCategory.OtherLetter;
    static bool IsDigit(int c) => CharUnicodeInfo.GetUnicodeCategory(c) == UnicodeCategory.DecimalDigitNumber;

    /// <summary>Whether the text is read from right to left: its first letter decides.</summary>
    internal static bool BeginsAtRight(ReadOnlySpan<int> text)
    {
        // Hebrew, Arabic and related scripts, and their presentation forms.
        foreach (int c in text)
            if (c is >= 0x590 and < 0x900 or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFEFF) return true;
            else if (IsLetter(c)) return false;
        return false;
    }

    void Arrange()
    {
        foreach (var line in block.Lines) Width = Math.Max(Width, line.Width * Scale);
        // The lines of a right-to-left text begin at the right, on whichever side of its box the text is.
        float align = IsRightToLeft ? Math.Max(style.Align.X, 1 - style.Align.X) : style.Align.X;
        foreach (var line in block.Lines)
        {
            float size = 0;
            foreach (var run in line.Runs)
                if (run.RunKind != FontRunKind.TrailingWhitespace || size == 0) size = Math.Max(size, run.Style.FontSize);
            float pitch = (((TaggedStyle)line.Runs[^1].Style).Pitch ?? size * style.LineHeight) * Scale, width = line.Width * Scale;
            var placed = new Line(Height, pitch, Height + pitch / 2 + size * Scale * Baseline, (Width - width) * align, width);
            Lines.Add(placed);
            Height += pitch;
            Place(line.Runs, placed);
        }
    }

    /// <summary>
    /// Sets the positions of a line's runs, which come in reading order. Runs that are read from right to left are placed in reverse order,
    /// but numbers among them aren't.
    /// </summary>
    void Place(IReadOnlyList<FontRun> runs, Line line)
    {
        int count = runs.Count;
        while (count > 0 && runs[count - 1].RunKind == FontRunKind.TrailingWhitespace) count--;
        float x = line.Left;
        if (IsRightToLeft) PlaceReversed(0, count);
        else
            for (int i = 0; i < count;)
            {
                int end = i;
                while (end < count && (runs[end].Direction == TextDirection.RTL || end > i && IsNumber(runs[end]))) end++;
                if (end > i) PlaceReversed(i, end);
                else Put(runs[end++]);
                i = end;
            }
        // Spaces at the end of a line reach beyond its edge.
        if (IsRightToLeft)
        {
            x = line.Left;
            for (int i = count; i < runs.Count; i++) x -= runs[i].Width * Scale;
            PlaceReversed(count, runs.Count);
        }
        else
            for (int i = count; i < runs.Count; i++) Put(runs[i]);

        void Put(FontRun run)
        {
            Runs.Add(new(run, line, x));
            x += run.Width * Scale;
        }

        bool IsLeftToRight(int run) => runs[run].Direction == TextDirection.LTR;

        void PlaceReversed(int from, int end)
        {
            while (end > from)
            {
                int start = end - 1;
                while (start > from && IsLeftToRight(start) && IsLeftToRight(start - 1)) start--;
                for (int i = start; i < end; i++) Put(runs[i]);
                end = start;
            }
        }
    }

    static bool IsNumber(FontRun run)
    {
        bool hasDigit = false;
        foreach (int c in run.CodePoints.AsSpan())
            if (IsLetter(c)) return false;
            else hasDigit |= IsDigit(c);
        return hasDigit;
    }
}
