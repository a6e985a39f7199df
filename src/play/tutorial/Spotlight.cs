using SkiaSharp;

namespace Zephra;

/// <summary>
/// Darkens the screen except for some types of blocks and, if needed, the launcher. Its origin is the centre of the world.
/// </summary>
public sealed class Spotlight : Drawable
{
    /// <summary>The radius of the light around the launcher, in world units.</summary>
    const float LauncherLight = 0.9f;

    static readonly SKColor dark = Tone.Curtain.WithAlpha(189);

    /// <summary>Cuts holes into the darkness.</summary>
    static readonly SKPaint hole = new() { BlendMode = SKBlendMode.DstOut };

    readonly Sprite light = Sprites.Find("fx_glow")!, twoByTwo = Sprites.Find("brick_text_block")!;

    public TileType[] Lit { get; set; } = [];
    public bool IsLauncherLit { get; set; }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        canvas.SaveLayer();
        canvas.DrawColor(dark);
        canvas.SaveLayer(hole);
        foreach (var block in GameManager.Instance.Blocks)
            if (block is { IsRemove: false, IsHide: false } && Lit.Contains(block.TT))
                block.DrawOn(canvas, block is TxTBlock ? twoByTwo : block.Picture.Sprite);
        if (IsLauncherLit) DrawLauncherLight(canvas);
        canvas.Restore();
        canvas.Restore();
    }

    void DrawLauncherLight(SKCanvas canvas)
    {
        var (x, y) = (GameManager.Instance.EndPoint.X, -GameManager.Instance.EndPoint.Y);
        light.Draw(canvas, new(x - LauncherLight, y - LauncherLight, x + LauncherLight, y + LauncherLight));
    }
}
