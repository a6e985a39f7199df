using SkiaSharp;

namespace Zephra;

/// <summary>Flashes the lowest row, which no block may reach, while there's a block just above it.</summary>
public sealed class WarningHandler : Drawable, IFrame
{
    const float FadeSeconds = 0.5f, RowHeight = 0.84f, IconWidth = 0.4f;

    readonly Sprite background = Sprites.Find("fx_warning")!, icon = Sprites.Find("icon_warning")!;
    int width;
    float age;

    public WarningHandler() => Enabled = TakesPointer = false;

    /// <summary>Shows the warning, with a sign in each of this many columns.</summary>
    public void Show(int width)
    {
        this.width = width;
        age = 0;
        Enabled = true;
    }

    public void Close() => Enabled = false;

    public void OnFrame() => age += Clock.GameDelta;

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        float part = age / FadeSeconds % 2;
        canvas.Translate(0, -Board.LowestRow);
        var color = SKColors.White.WithAlpha((byte)(255 * Ease.InOutSine.At(part < 1 ? part : 2 - part)));
        background.Draw(canvas, new(-Board.Side, -RowHeight / 2, Board.Side, RowHeight / 2), color);
        var game = GameManager.Instance;
        float half = IconWidth / 2 * game.BlockScale, height = half * icon.Height / icon.Width;
        for (int column = 0; column < width; column++)
        {
            float x = game.ColumnPlace(column);
            icon.Draw(canvas, new(x - half, -height, x + half, height), color);
        }
    }
}
