using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>Draws all live objects, canvas by canvas.</summary>
public static class Renderer
{
    static readonly List<Canvas> canvases = [];
    static readonly List<FullCover> covers = [];
    static readonly SKPaint fadePaint = new(), lookPaint = new();
    static SKRect visible;
    static bool inOrder = true;

    /// <summary>
    /// Prepares a picture that will be drawn in many frames, and returns it. A window moves it to the graphics card, where drawing is
    /// fastest.
    /// </summary>
    public static Func<SKImage, SKImage> Keep { get; set; } = picture => picture;

    internal static void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        inOrder = false;
    }

    internal static void Remove(Canvas canvas) => canvases.Remove(canvas);

    internal static void Reorder() => inOrder = false;

    internal static void Add(FullCover cover) => covers.Add(cover);
    internal static void Remove(FullCover cover) => covers.Remove(cover);

    internal static List<Canvas> Canvases
    {
        get
        {
            if (inOrder) return canvases;
            inOrder = true;
            for (int i = 1; i < canvases.Count; i++) // insertion sort: it's stable, and fast as the list is nearly sorted already
                for (int j = i; j > 0 && canvases[j].Order < canvases[j - 1].Order; j--)
                    (canvases[j], canvases[j - 1]) = (canvases[j - 1], canvases[j]);
            return canvases;
        }
    }

    /// <summary>Draws a frame into a surface that is as large as the window.</summary>
    public static void Draw(SKCanvas canvas)
    {
        canvas.ResetMatrix();
        canvas.Clear(SKColors.Black);
        canvas.Save();
        visible = SKRect.Create(View.Window.X, View.Window.Y);
        bool isCovered = covers.Exists(cover => cover.IsSeen);
        // Behind a popup, a first pass only finds the first drawing that has changed. All before it come from a picture.
        if (isCovered) StillPicture.Begin(canvas, DrawAll);
        else StillPicture.End();
        DrawAll(canvas);
        if (isCovered) StillPicture.Finish(canvas);
        canvas.Restore();
        SpriteWorkshop.ShowPrepared();
    }

    static void DrawAll(SKCanvas canvas)
    {
        var toWindow = View.ToWindow;
        var layers = Canvases;
        int next = FirstInSight(layers);
        bool areRootsInSight = next == 0 || layers[next].Order < 0;
        for (; next < layers.Count && layers[next].Order < 0; next++) Draw(canvas, layers[next], toWindow);
        if (areRootsInSight)
            foreach (var root in World.Roots) Draw(canvas, root, toWindow);
        for (; next < layers.Count; next++) Draw(canvas, layers[next], toWindow);
    }

    /// <summary>Returns the index of the lowest canvas that no cover hides.</summary>
    static int FirstInSight(List<Canvas> layers)
    {
        int first = 0;
        foreach (var cover in covers)
            if (cover.HidesAll && AlphaOf(cover.Owner) == 1) first = Math.Max(first, layers.IndexOf(cover.Owner.GetUpwards<Canvas>()!));
        return first;
    }

    /// <summary>Returns the opacity that an object gets from all fades on it and its ancestors, from 0 to 1.</summary>
    static float AlphaOf(SceneObject? o)
    {
        float alpha = 1;
        for (; o != null; o = o.Parent) alpha *= o.Fade?.Alpha ?? 1;
        return alpha;
    }

    static void Draw(SKCanvas canvas, Canvas layer, in Matrix3x2 toWindow)
    {
        float alpha = AlphaOf(layer.Owner.Parent);
        if (alpha <= 0) return;
        int saved = canvas.SaveCount;
        if (alpha < 1) BeginFade(canvas, alpha);
        var matrix = layer.Owner.ToWorld * toWindow;
        if (IsInSight(layer.Owner, matrix)) DrawObject(canvas, layer.Owner, matrix);
        canvas.RestoreToCount(saved);
    }

    static void Draw(SKCanvas canvas, SceneObject o, in Matrix3x2 parent)
    {
        if (!o.IsLive || o.Canvas != null || o.Scale.X == 0 || o.Scale.Y == 0) return;
        var matrix = o.ToParent;
        if (o.DrawnTurned != 0) matrix = Matrix3x2.CreateRotation(o.DrawnTurned * MathF.PI / 180) * matrix;
        matrix.Translation += o.DrawnAside;
        matrix *= parent;
        if (o.Control is { } control) matrix = control.Pose * matrix;
        if (IsInSight(o, matrix)) DrawObject(canvas, o, matrix);
    }

    /// <summary>
    /// Whether an object might be seen. Its drawings may reach beyond its box: they can be three times as wide and high. An object without
    /// a size is always drawn, as its children can be anywhere.
    /// </summary>
    static bool IsInSight(SceneObject o, in Matrix3x2 matrix)
    {
        if (o.Size.X <= 0 || o.Size.Y <= 0) return true;
        var reach = BoundsOf(o, 3, matrix);
        return reach.IntersectsWith(visible);
    }

    /// <summary>Returns the bounding rectangle, in pixels of the window, of an object's box that is first enlarged by a factor.</summary>
    static SKRect BoundsOf(SceneObject o, float times, in Matrix3x2 m)
    {
        var middle = Vector2.Transform(o.Corner + o.Size / 2, m);
        var half = o.Size * times / 2;
        float x = Math.Abs(m.M11) * half.X + Math.Abs(m.M21) * half.Y, y = Math.Abs(m.M12) * half.X + Math.Abs(m.M22) * half.Y;
        return new(middle.X - x, middle.Y - y, middle.X + x, middle.Y + y);
    }

    static void DrawObject(SKCanvas canvas, SceneObject o, in Matrix3x2 matrix)
    {
        var fade = o.Fade;
        if (fade is { Alpha: <= 0 } || StillPicture.HasCompared) return;
        int saved = canvas.SaveCount;
        var box = Box(o);
        var outside = visible;
        if (fade is { Alpha: < 1 }) BeginFade(canvas, fade.Alpha);
        if (o.Control?.Look is { } look)
        {
            lookPaint.ColorFilter = look;
            canvas.ResetMatrix();
            BeginLayer(canvas, look, lookPaint, BoundsOf(o, 3, matrix));
        }
        if (o.Clip is { } clip)
        {
            visible.Intersect(BoundsOf(o, 1, matrix));
            StillPicture.Add((matrix, box, clip.Radius));
            if (!StillPicture.IsComparing) BeginClip(canvas, box, clip.Radius, matrix);
        }
        bool placed = false;
        var components = o.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Drawable { IsOn: true } drawing) continue;
            if (!placed) canvas.SetMatrix(Flipped(matrix));
            placed = true;
            try
            {
                if (StillPicture.Passes(canvas, drawing, matrix, box)) drawing.Draw(canvas, box);
            }
            catch (Exception e)
            {
                drawing.Enabled = false;
                Log.Error($"{drawing} can't be drawn and is switched off", e);
            }
        }
        var children = o.ChildrenByOrder;
        for (int i = 0; i < children.Count; i++) Draw(canvas, children[i], matrix);
        if (canvas.SaveCount != saved) canvas.RestoreToCount(saved);
        visible = outside;
        if (o.Control is not { } control || !Focus.IsShownOn(control) || !StillPicture.Passes(canvas, null, matrix, box)) return;
        canvas.SetMatrix(Flipped(matrix));
        Control.DrawRing(canvas, box);
    }

    static void BeginFade(SKCanvas canvas, float alpha)
    {
        fadePaint.Color = new SKColor(255, 255, 255, (byte)(alpha * 255 + 0.5f));
        BeginLayer(canvas, alpha, fadePaint);
    }

    /// <summary>
    /// Begins a layer that changes all drawings in it, such as a fade. The look is a value that stands for this change: when it differs
    /// from the last frame, the cached picture of these drawings is outdated.
    /// </summary>
    static void BeginLayer<T>(SKCanvas canvas, T look, SKPaint paint, SKRect? bounds = null)
    {
        StillPicture.Add(look);
        if (StillPicture.HasNext) return;
        if (bounds is { } part) canvas.SaveLayer(part, paint);
        else canvas.SaveLayer(paint);
    }

    static void BeginClip(SKCanvas canvas, SKRect box, float radius, in Matrix3x2 matrix)
    {
        canvas.Save();
        canvas.SetMatrix(Flipped(matrix));
        if (radius > 0) canvas.ClipRoundRect(new SKRoundRect(box, radius), antialias: true);
        else canvas.ClipRect(box, antialias: true);
    }

    /// <summary>Returns the object's box relative to its pivot, with y pointing down.</summary>
    internal static SKRect Box(SceneObject o)
    {
        var corner = o.Corner;
        return new(corner.X, -corner.Y - o.Size.Y, corner.X + o.Size.X, -corner.Y);
    }

    static SKMatrix Flipped(in Matrix3x2 m) => new(m.M11, -m.M21, m.M31, m.M12, -m.M22, m.M32, 0, 0, 1);
}
