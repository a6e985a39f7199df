using SkiaSharp;

namespace Zephra;

/// <summary>The banner of the game's own ad network: the sleeping cub on the lower edge of the screen. A tap opens the shop.</summary>
sealed class BannerStrip : Drawable, ITappable
{
    /// <summary>The sorting order: above pages and popups, below screen locks.</summary>
    const int CanvasOrder = 15_000;

    static readonly SKPaint shade = new() { Color = SKColors.Black.WithAlpha(235) };

    readonly SceneObject screen = Canvas.Screen(nameof(BannerStrip), CanvasOrder);
    readonly Action closed;

    /// <summary>Builds the strip. The callback is called when the player comes back from the shop.</summary>
    public BannerStrip(float height, Action closed)
    {
        this.closed = closed;
        float cub = height * 1.14f;
        var strip = screen.Put(new("strip") { this }, 0, Canvas.Height - height, Canvas.Width, height);
        strip.Picture("cha_sleep", 24, height * 0.1f, cub, height * 0.8f);
        strip.Text("The wind is taking a breath.", cub + 48, height / 2 - 24, Canvas.Width - cub - 72, 48, 24, Tone.Ink, align: 0);
        World.Keep(screen);
    }

    public bool IsShown { set => screen.Active = value; }

    public void Remove() => screen.Destroy();

    public void OnTap(Touch touch) => Open().Forget();

    async Task Open()
    {
        await StorePopup.Open();
        closed();
    }

    /// <summary>Draws the strip wider than any window.</summary>
    protected override void Draw(SKCanvas canvas, SKRect box) => canvas.DrawRect(SKRect.Inflate(box, 4 * box.Width, 0), shade);
}
