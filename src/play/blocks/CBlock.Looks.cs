using SkiaSharp;

namespace Zephra;

/// <summary>The block's colour and number, and its animations.</summary>
public abstract partial class CBlock
{
    protected const float ShowSeconds = 0.5f;
    const float LeaveSeconds = 0.3f, ArriveSeconds = 0.25f, ArriveHeight = 1.3f, FlashSeconds = 0.05f;

    /// <summary>The size of numbers with three digits, relative to shorter ones.</summary>
    const float LongNumber = 0.84f;

    Picture? flash;
    float flashLeft;
    bool isLongNumber;

    public virtual void SetSprite(int index)
    {
        BgIndex = index;
        if (Kind.IsColored) ShowPicture();
    }

    void ShowPicture() => ShowSprite(Kind.PicturesAt(BgIndex)[0]);

    protected void ShowSprite(string name)
    {
        Picture.Name = name;
        if (TextLife != null && NumberPlate is { Text: { } place }) BlockParts.PlaceNumber(TextLife, place, BgIndex);
    }

    /// <summary>The sprite that defines the position of the number.</summary>
    protected virtual Sprite? NumberPlate => Picture.Sprite;

    protected void ShowLife()
    {
        TextLife?.SetNumber(life);
        if ((life > 99) != isLongNumber) SizeNumber();
    }

    void SizeNumber()
    {
        isLongNumber = life > 99;
        if (TextLife == null) return;
        Tween.Complete(TextLife.Owner); // a running pulse would end at the old size
        TextLife.Owner.Scale = new((isLongNumber ? LongNumber : 1) / Canvas.PerUnit);
    }

    /// <summary>Enlarges the number, unless the blocks themselves are enlarged.</summary>
    public void SetTextSize(float blockScale)
    {
        if (blockScale <= 1) TextLife?.Owner.Scale *= 1.3f;
    }

    void ShowLifeColor()
    {
        int step = GameManager.GetSpriteIndex((float)life / Game.blockMaxLife);
        if (step != BgIndex) SetSprite(step);
    }

    public void InitDamageSprite()
    {
        foreach (var picture in DamagePictures) picture.Enabled = false;
    }

    public void ShowFireCrackerDamage()
    {
        if (DamagePictures.Length >= 3) DamagePictures[2].Enabled = true;
    }

    public void ShowDamageEffect()
    {
        if (DamagePictures.Length == 0) return;
        EndFlash();
        flash = DamagePictures[Game.boosterHandler.IsUseBooster && DamagePictures.Length > 1 ? 1 : 0];
        flash.Sprite = Picture.Sprite;
        flash.Enabled = true;
        flashLeft = FlashSeconds;
    }

    void EndFlash()
    {
        if (flash != null) flash.Enabled = false;
        flash = null;
    }

    public void OnFrame()
    {
        if (flash == null) return;
        flashLeft -= Clock.FrameDelta;
        if (flashLeft <= 0) EndFlash();
    }

    /// <summary>Draws a sprite over the block, in the block's size. The canvas's origin must be the centre of the world.</summary>
    public void DrawOn(SKCanvas canvas, Sprite? sprite)
    {
        var half = Owner.Size * Owner.Scale / 2;
        canvas.Save();
        canvas.Translate(Position.X, -Position.Y);
        canvas.RotateDegrees(-Owner.Rotation);
        sprite?.Draw(canvas, new(-half.X, -half.Y, half.X, half.Y));
        canvas.Restore();
    }

    /// <summary>Sets the block's drawing order. Blocks with a higher value are drawn over the others.</summary>
    public void ChangeOrderInLayer(int layer) => Owner.Order = layer;

    /// <summary>Hides a block above the visible rows.</summary>
    public void Hide()
    {
        SetCollider(false);
        SetVisible(false);
    }

    /// <summary>Called when a revival moves the block up, out of view: the block shrinks on its way.</summary>
    public void Leave()
    {
        SetCollider(false);
        Owner.ScaleTo(0, LeaveSeconds).Id(this).Then(() =>
        {
            Hide();
            Owner.Scale = new(Game.BlockScale);
        });
    }

    public virtual void Show()
    {
        SetCollider(true);
        if (Picture.Enabled) return;
        SetVisible(true);
        foreach (var drawing in Owner.All<Drawable>())
        {
            if (drawing is not IColored colored || !drawing.IsOn) continue;
            Tween.Kill(drawing);
            colored.Color = colored.Color.WithAlpha(0);
            colored.AlphaTo(1, ShowSeconds).Beside();
        }
    }

    /// <summary>Called at the start of a level: the block fades in while it falls into its row.</summary>
    public void Arrive(float delay)
    {
        Owner.DrawnAside = new(0, ArriveHeight);
        Tween.Number(ArriveHeight, 0, ArriveSeconds, above => Owner.DrawnAside = Owner.DrawnAside with { Y = above }).After(delay).On(this);
        foreach (var drawing in Owner.All<Drawable>())
        {
            if (drawing is not IColored colored || !drawing.IsOn) continue;
            Tween.Complete(drawing);
            float alpha = colored.Color.Alpha / 255f;
            colored.Color = colored.Color.WithAlpha(0);
            colored.AlphaTo(alpha, ArriveSeconds).After(delay).Beside();
        }
    }

    /// <summary>
    /// Hides the block, or shows it again. A broken block stays on the board, hidden, until the turn ends: undo may bring it back.
    /// </summary>
    public void SetTransparent(bool on)
    {
        SetCollider(!on);
        SetVisible(!on);
    }

    void SetVisible(bool on)
    {
        Picture.Enabled = on;
        TextLife?.Enabled = on;
        Cover?.Active = on;
        if (!on) InitDamageSprite();
    }

    public virtual void SetCollider(bool on) => Collider.Enabled = on;

    protected virtual void ShowCrash() => CreateBlockCrashEffect(this);

    public void CreateBlockCrashEffect(CBlock block)
    {
        if (block.BgIndex <= 0) return;
        var skin = Game.BlockParticleSprite;
        var crash = Game.ShowEffect(skin == null ? "BlockCrash" : "BlockCrash2", block.Position);
        if (skin == null) crash.Get<BlockCrashEffect>()!.SetColor(block.BgIndex);
        else crash.Get<BlockCrash2Effect>()!.SetTexture(skin);
    }
}
