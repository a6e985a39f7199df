using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// While a popup is open, most of what is behind it stands still. This caches a picture of all drawings before the first one that changes.
/// Each frame begins with the picture and draws only the rest. Drawings are recognised by their position in the drawing order.
/// </summary>
static class StillPicture
{
    /// <summary>
    /// The number of frames for which further drawings must stand still before they join an existing picture. Otherwise a drawing that
    /// blinks would cause a new picture again and again.
    /// </summary>
    const int FramesToJoin = 20;

    static readonly SKPaint replace = new() { BlendMode = SKBlendMode.Src };
    static readonly SKNoDrawCanvas nowhere = new(1, 1);

    /// <summary>A hash for each drawing of the last frame, made of its look and the looks of all drawings before it.</summary>
    static readonly List<int> marks = [];

    static HashCode looks;
    static bool hasChanged, hasCompared;

    /// <summary>The number of drawings that this pass has reached.</summary>
    static int count;

    /// <summary>The number of drawings at the beginning of the frame that look the same as in the last frame.</summary>
    static int still;

    static SKImage? picture;

    /// <summary>The number of drawings in the picture.</summary>
    static int kept;

    /// <summary>
    /// The number of drawings that the picture should contain. If it contains fewer, a new picture is taken in this frame.
    /// </summary>
    static int toKeep;

    /// <summary>The lowest value of <see cref="still"/> since this field was last reset.</summary>
    static int least;

    /// <summary>The number of frames since <see cref="least"/> was last reset.</summary>
    static int frames;

    /// <summary>Whether this pass draws nothing, but only compares the fingerprints of all drawings with the last frame.</summary>
    public static bool IsComparing { get; private set; }

    /// <summary>
    /// Whether the comparison is over, as a drawing was found that may change in each frame. The picture can contain neither this drawing
    /// nor any after it.
    /// </summary>
    public static bool HasCompared => IsComparing && hasCompared;

    /// <summary>Whether the picture contains the next drawing. It then contains all drawings in the same layer.</summary>
    public static bool HasNext => !IsComparing && count < kept;

    /// <summary>Finds out which drawings stand still, and draws the picture.</summary>
    public static void Begin(SKCanvas canvas, Action<SKCanvas> drawAll)
    {
        Compare(drawAll);
        if (still < kept) Forget();
        if (picture == null)
        {
            toKeep = still;
            least = still;
            frames = 0;
        }
        least = Math.Min(least, still);
        if (++frames == FramesToJoin)
        {
            toKeep = least;
            least = still;
            frames = 0;
        }
        if (picture != null) canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, replace);
    }

    /// <summary>Takes the picture if it should contain all drawings of the frame. Called after the last drawing.</summary>
    public static void Finish(SKCanvas canvas)
    {
        if (count == toKeep) TakePicture(canvas);
    }

    /// <summary>Frees the picture. Called in each frame without an open popup.</summary>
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
        looks = new();
        count = 0;
        still = 0;
        hasChanged = false;
        hasCompared = false;
        IsComparing = true;
        Add((View.ToWindow, View.Window, SpriteImage.Made, Fonts.Usual));
        drawAll(nowhere);
        marks.RemoveRange(count, marks.Count - count);
        if (!hasChanged) still = count;
        count = 0;
        IsComparing = false;
    }

    /// <summary>Adds anything to the comparison that changes the look of the drawings after it, such as a clip.</summary>
    public static void Add<T>(T look)
    {
        if (IsComparing) looks.Add(look);
    }

    /// <summary>
    /// Whether the next drawing has to be drawn now. Null stands for the ring around the control with the focus, which always looks the
    /// same.
    /// </summary>
    public static bool Passes(SKCanvas canvas, Drawable? drawing, in Matrix3x2 matrix, SKRect box)
    {
        if (IsComparing)
        {
            Compare(drawing == null ? 0 : drawing.Fingerprint, matrix, box);
            return false;
        }
        if (count == toKeep) TakePicture(canvas);
        return count++ >= kept;
    }

    static void Compare(int? fingerprint, in Matrix3x2 matrix, SKRect box)
    {
        bool isInLayer = nowhere.SaveCount > 1;
        if (!hasChanged && !isInLayer) still = count; // a picture can't end within a layer
        hasCompared |= fingerprint == null;
        hasChanged |= hasCompared;
        if (hasCompared) return;
        looks.Add((fingerprint, matrix, box));
        int mark = looks.ToHashCode();
        if (count == marks.Count) marks.Add(~mark); // any other value: a new drawing counts as changed
        hasChanged |= marks[count] != mark;
        marks[count++] = mark;
    }

    static void TakePicture(SKCanvas canvas)
    {
        if (toKeep <= kept || canvas.Surface is not { } surface) return;
        picture?.Dispose();
        picture = surface.Snapshot();
        kept = toKeep;
    }
}
