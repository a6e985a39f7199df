using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>A painted sky for a certain size of the window. It continues on both sides of the screen up to the window's edges.</summary>
sealed class SkyScene : IDisposable
{
    /// <summary>
    /// The upper edge of the sky's picture, in canvas units from the screen's upper edge. If a very high window shows more than that, the
    /// picture is stretched.
    /// </summary>
    const float Top = -72;

    /// <summary>The lower edge of the sky's picture, in canvas units from the screen's upper edge.</summary>
    const float Bottom = 1210;

    /// <summary>The largest factor by which a picture can be stretched without anybody noticing it.</summary>
    const float MaxStretch = 1.1f;

    /// <summary>The largest number of pixels that can be painted within a frame or two.</summary>
    const float PixelsAtOnce = 250_000;

    /// <summary>The width after which stars and cloud banks repeat, in canvas units.</summary>
    const float Tile = 1280;

    /// <summary>The width of the part of the sky that has one cloud, in canvas units.</summary>
    const float CloudRoom = 250;

    /// <summary>The width of the part of the sky that has one island, in canvas units.</summary>
    const float IsleRoom = 260;

    /// <summary>The width of the part of the sky that has one snowflake, in canvas units.</summary>
    const float FlakeRoom = 34;

    const float CloudSpeed = 6, BoatSpeed = 3, SnowSpeed = 30, IsleSway = 5, WheelSpeed = -45;

    /// <summary>The islands, in the order in which they repeat.</summary>
    static readonly string[] isles = ["house", "mill", "fox", "lamp", "blocks", "balloon"];

    /// <summary>The y coordinates of the islands' lower edges, in the order in which they repeat.</summary>
    static readonly float[] isleFeet = [710, 560, 650, 500];

    /// <summary>The clouds, in the order in which they repeat.</summary>
    static readonly (float Y, float Width)[] clouds = [(330, 151), (250, 108), (505, 194), (180, 130), (440, 97)];

    static readonly SKColor[] lampLight = [new(0xBFFFD66E), new(0x47FFC02E), new(0x00FFC02E)];

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear);

    readonly Vector2 window = View.Window;

    /// <summary>The part of the canvas that the window shows, with the space beside the screen.</summary>
    readonly SKRect area = View.Area;

    /// <summary>The parts that are painted once, from back to front.</summary>
    readonly List<SkyPart> still = [];

    /// <summary>The parts that move in front of the painted ones, from back to front.</summary>
    readonly List<SkyPart> moving = [];

    /// <summary>The lamps' positions, and the radius of their light.</summary>
    readonly List<(SKPoint Place, float Reach)> lamps = [];

    SKImage? picture;
    SkyScene? forNow;

    public SkyScene(Sky sky)
    {
        Sky = sky;
        AddTiles("sky_stars", Top, Sky.Stars);
        if (Sky.HasSun) Add("fx_sun", 320, 600, 660);
        if (Sky.Rays > 0)
        {
            Add("fx_rays", 320, 540, 819, Sky.Rays);
            Add("fx_rays", 320, 540, Math.Max(1126, area.Width * 1.07f), Sky.Rays * 0.55f);
        }
        AddClouds();
        int count = (int)(Side / IsleRoom);
        for (int i = 0; i < count; i++) AddFarIsles(i, count);
        if (Sky.HasBanks)
        {
            AddTiles($"banks_{Sky.Name}", 610, 1);
            if (count > 0) AddBoats();
        }
        for (int i = count - 1; i >= 0; i--)
        {
            AddIsle(i, count, isRight: false);
            AddIsle(i, count, isRight: true);
        }
        if (Sky.HasSnow) AddSnow();
    }

    public Sky Sky { get; }

    /// <summary>The width of the space on each side of the screen.</summary>
    float Side => -area.Left;

    // ---- The parts of the sky ----

    void AddTiles(string name, float top, float alpha)
    {
        var sprite = Sprites.Find(name)!;
        for (float x = MathF.Floor(area.Left / Tile) * Tile; x < area.Right; x += Tile)
            still.Add(new(sprite, x + sprite.Width / 2, top + sprite.Height / 2, sprite.Width, alpha));
    }

    void AddClouds()
    {
        int count = Math.Max(4, (int)MathF.Round(area.Width / CloudRoom));
        for (int i = 0; i < count; i++)
        {
            var (y, width) = clouds[i % clouds.Length];
            Add("img_cloud", area.Left + area.Width * (i + 0.5f) / count, y, width, Sky.Clouds, part => part with { Wind = CloudSpeed });
        }
    }

    void AddFarIsles(int i, int count)
    {
        float away = 280 + Side * (i + 1) / count;
        Add($"img_isle_far_{1 + i % 2}", 320 - away, 560, 120 - 32 * (i % 2), Sky.FarIsles);
        Add($"img_isle_far_{2 - i % 2}", 320 + away, 560, 88 + 32 * (i % 2), Sky.FarIsles);
    }

    void AddBoats()
    {
        float alpha = Sky.IsNight ? 0.9f : 1;
        Add("img_boat", -0.66f * Side, 908, 96, alpha, Sail);
        Add("img_boat", 640 + 0.42f * Side, 952, 115, alpha, Sail);

        SkyPart Sail(SkyPart boat) => boat with { Wind = BoatSpeed, IsDark = Sky.IsNight };
    }

    /// <summary>Adds an island beside the screen. By day, the nearest ones may rest on clouds.</summary>
    void AddIsle(int i, int count, bool isRight)
    {
        int side = isRight ? 1 : 0;
        string name = Sky.HasOwnIsles ? $"{Sky.Name}_{1 + (i + side) % 2}" : isles[(2 * i + side) % isles.Length];
        var sprite = Sprites.Find($"img_isle_{name}")!;
        float size = 1 - 0.08f * i, alpha = (Sky.IsNight ? 0.92f : 1) - 0.06f * i;
        float away = 320 + Side * (i + 0.5f) / count, x = isRight ? 320 + away : 320 - away;
        float y = isleFeet[i % isleFeet.Length] - sprite.Height * size / 2;
        Add(sprite.Name, x, y, sprite.Width * size, alpha, Float);
        if (name == "mill") Add("img_pinwheel", x + 26 * size, y - 69 * size, 112 * size, alpha, Turn);
        if (name == "lamp") lamps.Add((new(x + 6 * size, y - 67 * size), 74 * size));
        if (name == "house") lamps.Add((new(x - 2 * size, y - 35 * size), 26 * size));
        if (i > 0 || Sky.IsNight || !Sky.HasBanks) return;
        Add("img_cloud", x - 34, 690, 156, 0.9f, Float);
        Add("img_cloud", x + 52, 698, 108, 0.9f, cloud => Float(cloud) with { IsMirrored = true });

        SkyPart Float(SkyPart part) => part with { Sway = IsleSway, Phase = 2 * i + side, IsDark = Sky.IsNight };
        SkyPart Turn(SkyPart wheel) => Float(wheel) with { Angle = 20, Spin = WheelSpeed };
    }

    /// <summary>Adds snowflakes, spread evenly without a visible pattern.</summary>
    void AddSnow()
    {
        for (int i = 1; i < area.Width / FlakeRoom; i++)
        {
            float x = area.Left + area.Width * (i * 0.618f % 1), y = area.Top + area.Height * (i * 0.755f % 1);
            Add("particle_snow", x, y, 10 + 16 * (i * 0.41f % 1), 0.25f + 0.5f * (i * 0.87f % 1),
                flake => flake with { Fall = SnowSpeed, Wind = CloudSpeed, Angle = i * 37 % 60 });
        }
    }

    /// <summary>Adds a part of the scene. At night nothing moves, so all parts are painted once.</summary>
    void Add(string name, float x, float y, float width, float alpha = 1, Func<SkyPart, SkyPart>? move = null)
    {
        var part = new SkyPart(Sprites.Find(name)!, x, y, width, alpha);
        if (move != null) part = move(part);
        (move == null || Sky.IsNight ? still : moving).Add(part);
    }

    // ---- Painting and drawing ----

    /// <summary>Whether the scene was made for this sky and for the window's current size.</summary>
    public bool Fits(Sky sky) => Sky == sky && FitsWindow;

    public bool IsStill => moving.Count == 0;

    bool FitsWindow => (window, area) == (View.Window, View.Area);

    /// <summary>Whether the picture can be stretched to the window's current size until there's a new one.</summary>
    bool NearlyFitsWindow => IsNear(area.Width, View.Area.Width) && IsNear(area.Height, View.Area.Height);

    static bool IsNear(float size, float other) => Math.Max(size, other) <= Math.Min(size, other) * MaxStretch;

    /// <summary>Paints everything that doesn't move. This is slow, and can be done on any thread.</summary>
    public SkyScene Paint() => Paint(float.PositiveInfinity);

    SkyScene Paint(float mostPixels)
    {
        var size = window * MathF.Min(1, MathF.Sqrt(mostPixels / (window.X * window.Y)));
        using var surface = SKSurface.Create(new SKImageInfo((int)size.X, (int)size.Y, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var canvas = surface.Canvas;
        canvas.Scale((int)size.X / area.Width, (int)size.Y / area.Height);
        canvas.Translate(-area.Left, -area.Top);
        var background = new SKRect(area.Left, Math.Min(Top, area.Top), area.Right, Math.Max(Bottom, area.Bottom));
        Sprites.Find($"sky_{Sky.Name}")!.Paint(canvas, background);
        foreach (var part in still) part.Paint(canvas);
        if (Sky.IsNight) PaintNight(canvas);
        picture = surface.Snapshot();
        return this;
    }

    /// <summary>Adds the light of lamps, and darkens the sky towards the sides of the window.</summary>
    void PaintNight(SKCanvas canvas)
    {
        using var light = new SKPaint { BlendMode = SKBlendMode.Screen };
        foreach (var (place, reach) in lamps)
        {
            using var shine = SKShader.CreateRadialGradient(place, reach, lampLight, [0, 0.45f, 1], SKShaderTileMode.Clamp);
            light.Shader = shine;
            canvas.DrawCircle(place, reach, light);
        }
        var shade = Sprites.Find("sky_shade")!;
        shade.Paint(canvas, new(Canvas.Width, Top, area.Right, Bottom));
        canvas.Scale(-1, 1);
        shade.Paint(canvas, new(0, Top, Side, Bottom));
    }

    /// <summary>Moves the painted picture to the graphics card. Must be called before the scene is drawn.</summary>
    public SkyScene Keep()
    {
        picture = Renderer.Keep(picture!);
        return this;
    }

    /// <summary>Draws the scene in the screen's coordinates. The seconds decide how far the wind has moved everything.</summary>
    public void Draw(SKCanvas canvas, float seconds)
    {
        if (!NearlyFitsWindow)
        {
            DrawForNow(canvas, seconds);
            return;
        }
        canvas.DrawImage(picture, View.Area, smooth);
        foreach (var part in moving) part.Draw(canvas, area, seconds);
    }

    /// <summary>Draws a small stretched picture until the sky is painted for the window's new size.</summary>
    void DrawForNow(SKCanvas canvas, float seconds)
    {
        if (forNow?.NearlyFitsWindow != true)
        {
            forNow?.Dispose();
            forNow = new SkyScene(Sky).Paint(PixelsAtOnce);
        }
        forNow.Draw(canvas, seconds);
    }

    public void Dispose()
    {
        forNow?.Dispose();
        picture?.Dispose();
    }
}
