using SkiaSharp;

namespace Zephra;

/// <summary>Dims the whole screen but blocks of some kinds, and the launcher if need be. Lies in the world's own middle.</summary>
public sealed class Spotlight : Drawable
{
    /// <summary>Half the width of the light around the launcher.</summary>
    const float LauncherLight = 0.9f;

    static readonly SKColor dark = Tone.Curtain.WithAlpha(189);

    /// <summary>Takes away what lies below it in its layer.</summary>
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
