using System.Globalization;
using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Zephra.Engine;

/// <summary>The positions between letters where a caret can stand, as indexes into a text without tags.</summary>
public sealed class Carets
{
    /// <summary>One letter as a reader sees it, with its accents. The front is the side where reading begins.</summary>
    readonly record struct Letter(int Start, int End, Typeset.Line Line, float Front, float Back)
    {
        public float Left => MathF.Min(Front, Back);
        public float Right => MathF.Max(Front, Back);
    }

    readonly Typeset typeset;

    /// <summary>All letters of the text. The last one has no width, and stands for the end of the text.</summary>
    readonly List<Letter> letters = [];

    internal Carets(Typeset typeset)
    {
        this.typeset = typeset;
        string text = typeset.Text;
        var points = typeset.CodePoints;
        var runs = new Typeset.Run[points.Length];
        foreach (var run in typeset.Runs)
            if (run.Letters.RunKind != FontRunKind.Ellipsis) runs.AsSpan(run.Letters.Start, run.Letters.Length).Fill(run);

        int point = 0;
        for (int start = 0, end; start < text.Length; start = end)
        {
            end = start + StringInfo.GetNextTextElementLength(text, start);
            if (points[point] == Thai.Break && text[start] != Thai.Break) point++; // only the layout has breaks between Thai words
            int next = point;
            for (int i = start; i < end; i++)
                if (!char.IsLowSurrogate(text[i])) next++;
            if (runs[point] is { Letters: { } letter } run)
            {
                float front = X(run, point), back = text[start] == '\n' ? front : X(run, Math.Min(next, letter.End));
                letters.Add(new(start, end, run.Line, front, back));
            }
            point = next;
        }
        if (point < points.Length) letters.Add(new(text.Length, text.Length, runs[point].Line, runs[point].X, runs[point].X));
        else letters.Add(letters[^1] with { Start = text.Length, End = text.Length, Front = letters[^1].Back });
    }

    /// <summary>
    /// Returns the x coordinate of a character's front. Characters that the font draws as one glyph (a ligature) share its width.
    /// </summary>
    float X(Typeset.Run run, int point)
    {
        var letters = run.Letters;
        int from = letters.Start, to = letters.End;
        foreach (int cluster in letters.Clusters.AsSpan())
            if (cluster <= point) from = Math.Max(from, cluster);
            else to = Math.Min(to, cluster);
        float start = letters.GetXCoordOfCodePointIndex(from), end = letters.GetXCoordOfCodePointIndex(to);
        float x = to == from ? start : start + (end - start) * (point - from) / (to - from);
        return run.X + (x - letters.XCoord) * typeset.Scale;
    }

    /// <summary>Returns the next caret position in reading order.</summary>
    public int After(int index) => letters[LetterAt(index)].End;
    public int Before(int index) => letters[Math.Max(0, LetterAt(index) - 1)].Start;

    int LetterAt(int index)
    {
        int at = letters.FindIndex(l => l.Start >= index);
        return at < 0 ? letters.Count - 1 : at;
    }

    /// <summary>
    /// Returns the next caret position to the left or right on the screen. In right-to-left text, this differs from the reading order.
    /// </summary>
    public int Beside(int index, bool toRight)
    {
        var from = letters[LetterAt(index)];
        Letter? best = null;
        foreach (var letter in letters)
        {
            float way = toRight ? letter.Front - from.Front : from.Front - letter.Front;
            if (letter.Line == from.Line && way > 0.01f && (best == null || way < MathF.Abs(best.Value.Front - from.Front))) best = letter;
        }
        if (best != null) return best.Value.Start;
        // At the end of its line, the caret goes on in the line above or below.
        int line = typeset.Lines.IndexOf(from.Line);
        bool isBack = toRight == typeset.IsRightToLeft;
        if (isBack && line > 0) return letters.FindLast(l => l.Line == typeset.Lines[line - 1]).Start;
        if (!isBack && line < typeset.Lines.Count - 1) return letters.Find(l => l.Line == typeset.Lines[line + 1]).Start;
        return index;
    }

    /// <summary>Returns the caret position that is nearest to a point.</summary>
    public int At(Vector2 point)
    {
        var line = typeset.Lines[Math.Max(0, typeset.Lines.FindLastIndex(l => l.Top <= point.Y))];
        Letter nearest = default;
        float smallest = float.PositiveInfinity;
        foreach (var letter in letters)
        {
            float distance = letter.Line == line ? MathF.Abs(letter.Front - point.X) : float.PositiveInfinity;
            if (distance < smallest)
            {
                nearest = letter;
                smallest = distance;
            }
        }
        return nearest.Start;
    }

    /// <summary>Returns the caret's box: it has no width, and is as high as its line.</summary>
    public SKRect Box(int index)
    {
        var letter = letters[LetterAt(index)];
        return SKRect.Create(letter.Front, letter.Line.Top, 0, letter.Line.Height);
    }

    /// <summary>Adds the boxes of all letters between two positions.</summary>
    public void Select(int from, int to, List<SKRect> boxes)
    {
        foreach (var letter in letters)
        {
            if (letter.Start < from || letter.End > to || letter.Front == letter.Back) continue;
            var box = new SKRect(letter.Left, letter.Line.Top, letter.Right, letter.Line.Top + letter.Line.Height);
            if (boxes.Count > 0 && AreOne(boxes[^1], box)) boxes[^1] = SKRect.Union(boxes[^1], box);
            else boxes.Add(box);
        }

        static bool AreOne(SKRect a, SKRect b) => a.Top == b.Top && (IsNear(a.Right, b.Left) || IsNear(a.Left, b.Right));
        static bool IsNear(float a, float b) => MathF.Abs(a - b) < 0.01f;
    }
}
