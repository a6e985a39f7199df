using SkiaSharp;

namespace Zephra;

/// <summary>A block that is solid for every other volley. In between, it's a shadow that balls fly through.</summary>
public sealed class GhostBlock : BoxBlock
{
    const float ShadowAlpha = 0.5f;

    /// <summary>Whether a booster has turned the ghost into a plain block, which no longer changes.</summary>
    bool isBooster;

    Picture Ghost => Cover!.Get<Picture>()!;

    public override void SetInfo()
    {
        isBooster = false;
        Tween.Kill(Ghost);
        Ghost.Color = SKColors.White;
        Ghost.Enabled = true;
        ChangeInfoPerTurn(TT == TileType.GO ? 1 : 0);
        Tween.Complete(Picture);
    }

    /// <summary>Makes the block solid if `info` is 1, and a shadow if it's 0.</summary>
    public override void ChangeInfoPerTurn(int info)
    {
        if (isBooster) return;
        IsOpen = info == 1;
        TT = IsOpen ? TileType.GO : TileType.GC;
        Ghost.Name = Kind.PicturesAt(BgIndex)[1];
        ShowState();
    }

    void ShowState()
    {
        SetCollider(Picture.Enabled);
        TextLife!.Owner.Active = IsOpen;
        Picture.AlphaTo(IsOpen ? 1 : ShadowAlpha, ShowSeconds);
    }

    protected override Sprite? NumberPlate => isBooster ? base.NumberPlate : Sprites.Find("brick_ghost_on");

    public override void SetCollider(bool on) => base.SetCollider(on && IsOpen);

    public override void Show()
    {
        base.Show();
        ShowState();
    }

    /// <summary>
    /// Moves the block down, and turns it from solid to shadow or back. It doesn't change when it has just come into view.
    /// </summary>
    public override void MoveDown()
    {
        base.MoveDown();
        if (height < Game.VisibleHeight - 1) ChangeInfoPerTurn(IsOpen ? 0 : 1);
    }

    public override void MoveUp(int count)
    {
        base.MoveUp(count);
        ChangeInfoPerTurn(1);
    }

    public override void SetReadyBooster()
    {
        ChangeInfoPerTurn(1);
        isBooster = true;
        if (BgIndex > 0) SetSprite(BgIndex);
        if (IsHide) Ghost.Enabled = false;
        else Ghost.AlphaTo(0, 1).Then(() => Ghost.Enabled = false);
    }
}
