using System.Xml;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// Draws the SVG files that the scripts in resources/art/kit make. These have only filled shapes and gradients. A full SVG library is ten
/// times as slow, and takes a third of a second before its first picture.
/// </summary>
sealed class SvgDrawing : IDisposable
{
    readonly SKCanvas canvas;
    readonly XmlReader element;
    readonly SKPaint paint = new() { IsAntialias = true };
    readonly Dictionary<string, Gradient> gradients = [];
    Gradient? open;

    SvgDrawing(SKCanvas canvas, Stream svg) => (this.canvas, element) = (canvas, XmlReader.Create(svg));

    public static void Draw(SKCanvas canvas, Stream svg)
    {
        using var drawing = new SvgDrawing(canvas, svg);
        while (drawing.element.Read())
            if (drawing.element.NodeType == XmlNodeType.Element) drawing.DrawElement();
    }

    public void Dispose()
    {
        element.Dispose();
        paint.Dispose();
    }

    void DrawElement()
    {
        switch (element.Name)
        {
            case "linearGradient":
                Open(new(Number("x1"), Number("y1")), new(Number("x2", 1), Number("y2")));
                break;
            case "radialGradient":
                Open(new(Number("cx", 0.5f), Number("cy", 0.5f)), radius: Number("r", 0.5f));
                break;
            case "stop":
                open!.Offsets.Add(Number("offset"));
                open.Colors.Add(Color(element.GetAttribute("stop-color")!, Number("stop-opacity", 1)));
                break;
            case "path":
                using (var path = SKPath.ParseSvgPathData(element.GetAttribute("d")!))
                {
                    if (element.GetAttribute("fill-rule") == "evenodd") path.FillType = SKPathFillType.EvenOdd;
                    Fill(path.TightBounds);
                    canvas.DrawPath(path, paint);
                }
                break;
            case "circle" or "ellipse":
                float width = Number("r", Number("rx")), height = Number("r", Number("ry"));
                var oval = new SKRect(Number("cx") - width, Number("cy") - height, Number("cx") + width, Number("cy") + height);
                Fill(oval);
                canvas.DrawOval(oval, paint);
                break;
            case "rect":
                var rectangle = SKRect.Create(Number("x"), Number("y"), Number("width"), Number("height"));
                Fill(rectangle);
                canvas.DrawRoundRect(rectangle, Number("rx"), Number("rx"), paint);
                break;
        }
    }

    void Open(SKPoint from, SKPoint to = default, float radius = 0) =>
        gradients[element.GetAttribute("id")!] = open = new(element.GetAttribute("gradientUnits") != "userSpaceOnUse", from, to, radius);

    /// <summary>Sets the paint to the element's colour or gradient, for a shape with this box.</summary>
    void Fill(SKRect box)
    {
        string fill = element.GetAttribute("fill")!;
        bool isFlat = fill[0] == '#';
        using var shader = isFlat ? null : gradients[fill[5..^1]].ToShader(box); // url(#name)
        paint.Shader = shader;
        paint.Color = Color(isFlat ? fill : "#000000", Number("fill-opacity", 1));
    }

    float Number(string attribute, float otherwise = 0) => element.GetAttribute(attribute) is { } text ? float.Parse(text) : otherwise;

    static SKColor Color(string hex, float opacity) => SKColor.Parse(hex).WithAlpha((byte)MathF.Round(opacity * 255));

    /// <summary>
    /// A linear gradient between two points, or a radial one around the first. Its coordinates may be shares of the shape's box.
    /// </summary>
    sealed record Gradient(bool IsInBox, SKPoint From, SKPoint To, float Radius)
    {
        public readonly List<SKColor> Colors = [];
        public readonly List<float> Offsets = [];

        public SKShader ToShader(SKRect box)
        {
            var place = IsInBox ? new SKMatrix(box.Width, 0, box.Left, 0, box.Height, box.Top, 0, 0, 1) : SKMatrix.Identity;
            return Radius > 0
                ? SKShader.CreateRadialGradient(From, Radius, [.. Colors], [.. Offsets], SKShaderTileMode.Clamp, place)
                : SKShader.CreateLinearGradient(From, To, [.. Colors], [.. Offsets], SKShaderTileMode.Clamp, place);
        }
    }
}
