using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// Keeps what stands still while a card is open as a picture: everything that is drawn before the first drawing that changes. Each frame
/// begins with this picture and draws only the rest. A drawing is known by its place in the order of drawing.
/// </summary>
static class StillPicture
{
    /// <summary>
    /// In frames. More drawings join the picture after standing still for this time: for one that blinks it would be taken again and again.
    /// </summary>
    const int Patience = 20;

    static readonly SKPaint replace = new() { BlendMode = SKBlendMode.Src };
    static readonly SKNoDrawCanvas nowhere = new(1, 1);

    /// <summary>A hash for each drawing of the last frame, made of its look and the looks of all drawings before it.</summary>
    static readonly List<int> marks = [];

    static HashCode looks;
    static bool hasChanged, hasCompared;

    /// <summary>The number of drawings that this pass has reached, and of those that look as in the last frame.</summary>
    static int count, still;

    static SKImage? picture;

    /// <summary>The number of drawings in the picture, and in the one that is to be taken in this frame.</summary>
    static int kept, toKeep;

    /// <summary>The smallest number of drawings that stood still in any of the last frames, and the number of these frames.</summary>
    static int least, frames;

    /// <summary>This pass draws nothing, it only asks each drawing for its fingerprint.</summary>
    public static bool IsComparing { get; private set; }

    /// <summary>The rest needn't be compared: a drawing that may change in each frame comes before it.</summary>
    public static bool HasCompared => IsComparing && hasCompared;

    /// <summary>The picture holds the next drawing, together with all others in the same layer.</summary>
    public static bool HasNext => !IsComparing && count < kept;

    /// <summary>Finds out which drawings stand still, and shows the picture.</summary>
    public static void Begin(SKCanvas canvas, Action<SKCanvas> drawAll)
    {
        Compare(drawAll);
        if (still < kept) Forget();
        if (picture == null) (toKeep, least, frames) = (still, still, 0);
        least = Math.Min(least, still);
        if (++frames == Patience) (toKeep, least, frames) = (least, still, 0);
        if (picture != null) canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, replace);
    }

    /// <summary>Called after the last drawing of the frame, which may belong to the picture, too.</summary>
    public static void Finish(SKCanvas canvas)
    {
        if (count == toKeep) Take(canvas);
    }

    /// <summary>No card is open any more.</summary>
    public static void End()
    {
        marks.Clear();
        Forget();
    }

    static void Forget()
    {
        picture?.Dispose();
        picture = null;
        kept = toKeep = 0;
    }

    static void Compare(Action<SKCanvas> drawAll)
    {
        (looks, count, still, hasChanged, hasCompared, IsComparing) = (new(), 0, 0, false, false, true);
        Add((View.ToWindow, View.Window, SpriteImage.Made));
        drawAll(nowhere);
        marks.RemoveRange(count, marks.Count - count);
        if (!hasChanged) still = count;
        (count, IsComparing) = (0, false);
    }

    /// <summary>For what changes the drawings after it, such as a clip.</summary>
    public static void Add<T>(T look)
    {
        if (IsComparing) looks.Add(look);
    }

    /// <summary>Whether the next drawing must be drawn now. Null stands for the ring of the focus, which always looks the same.</summary>
    public static bool Passes(SKCanvas canvas, Drawable? drawing, in Matrix3x2 matrix, SKRect box)
    {
        if (IsComparing)
        {
            Look(drawing == null ? 0 : drawing.Fingerprint, matrix, box);
            return false;
        }
        if (count == toKeep) Take(canvas);
        return count++ >= kept;
    }

    static void Look(int? fingerprint, in Matrix3x2 matrix, SKRect box)
    {
        bool isInLayer = nowhere.SaveCount > 1;
        if (!hasChanged && !isInLayer) still = count; // a picture can't end within a layer
        hasCompared |= fingerprint == null;
        hasChanged |= hasCompared;
        if (hasCompared) return;
        looks.Add((fingerprint, matrix, box));
        int mark = looks.ToHashCode();
        if (count == marks.Count) marks.Add(~mark);
        hasChanged |= marks[count] != mark;
        marks[count++] = mark;
    }

    static void Take(SKCanvas canvas)
    {
        if (toKeep <= kept || canvas.Surface is not { } surface) return;
        picture?.Dispose();
        picture = surface.Snapshot();
        kept = toKeep;
    }
}
