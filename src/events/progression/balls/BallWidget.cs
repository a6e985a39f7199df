/*
 * Draws one ball of the collection as a tile whose overlays show whether it is owned, claimable,
 * locked or in use. The constructor builds the parts once; SetInfo then takes a ball, has
 * UpdateClaim switch the parts and Select mark the tile. The state is read from BallSkins at each
 * call, so SetInfo must run again after a ball is given or chosen.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>A ball in the collection. If the player hasn't got it, the widget shows what it costs, or that it can be fetched.</summary>
sealed class BallWidget : Component
{
    public const float Width = 120, Height = 148;

    const float Tile = 124, Ball = 98;

    static readonly SKColor pale = SKColors.White.WithAlpha(110);

    readonly Picture tile, ball;
    readonly SceneObject check, locked, price, fromEvent, claim, rays;
    readonly Picture priceIcon;
    readonly Label priceText;

    public BallWidget(StarQuestInfo info, Action<BallWidget> tapped)
    {
        Info = info;
        new SceneObject(info.spriteName, Width, Height) { this };
        tile = Owner.Picture("btn_item", 0, 0, Width, Tile);
        rays = Owner.Picture("fx_rays", -4, -6, 128, 128).Owner;
        ball = Owner.Picture(info.spriteName, (Width - Ball) / 2, 8, Ball, Ball);
        locked = Owner.Picture("ic_lock", 92, 10, 19, 19).Owner;
        check = Owner.Picture("ui_ok", 83, -10, 45, 45).Owner;
        price = Owner.Panel("ui_pill", 15, 98, 90, 34);
        priceIcon = price.Picture("icon_ruby", 8, 4, 26, 26);
        priceText = price.Text("", 36, 0, 48, 33, 20, Tone.Ink);
        fromEvent = Owner.Panel("ui_pill", 15, 98, 90, 34);
        fromEvent.Text("Event", 4, 0, 82, 33, 19, Tone.Ink);
        claim = Owner.Panel("btn_green_s", 2, 92, 116, 48);
        claim.Text("CLAIM", 6, 0, 104, 42, 22, Tone.Leaf);
        Owner.Add(new Button(_ => tapped(this)));
    }

    public StarQuestInfo Info { get; private set; }

    /// <summary>Whether the player can fetch the ball.</summary>
    public bool CanOpen => BallSkins.IsClaimable(Info);
    public bool IsLock => !BallSkins.Owns(Info);

    public void SetInfo(StarQuestInfo info)
    {
        Info = info;
        ball.Name = info.spriteName;
        UpdateClaim();
        Select(BallSkins.InUse == info.spriteName);
    }

    public void UpdateClaim()
    {
        // A claimable ball doesn't count as locked here, so the claim button replaces the lock and
        // the price. With a starCount of 30 the price shows a star and 30; with 0 it shows a ruby
        // and the cost.
        bool isLocked = IsLock && !CanOpen, isEvent = Info.eventReward != "";
        ball.Color = isLocked && Info.starCount > 0 ? pale : SKColors.White;
        (rays.Active, claim.Active, locked.Active) = (CanOpen, CanOpen, isLocked);
        fromEvent.Active = isLocked && isEvent;
        price.Active = isLocked && !isEvent;
        priceIcon.Name = Info.starCount > 0 ? "img_star_on" : "icon_ruby";
        priceText.SetNumber(Info.starCount > 0 ? Info.starCount : Info.cost);
        // Stops the pulse of an earlier call first, as it would go on changing the scale that is
        // reset here.
        Tween.Kill(this);
        Owner.Scale = new(1);
        if (CanOpen) _ = Owner.ScaleTo(1.05f, 0.4f).BackAndForth().Id(this);
    }

    public void Select(bool isSelect)
    {
        check.Active = isSelect;
        // The first match wins: claimable, then in use, then locked behind stars. A ball can be in
        // use without being owned while the player tries it out.
        tile.Name = CanOpen ? "btn_gold_s" : isSelect ? "btn_item_on" : IsLock && Info.starCount > 0 ? "btn_item_off" : "btn_item";
    }
}
