/*
 * Assembles the scene tree for a level and wires its parts to one game manager. Build first makes
 * the parts that several others share, such as the launcher, the HUD and the booster handler, then
 * hands them to the manager, connects the HUD's item buttons to its methods and finally puts
 * everything under one root. Register supplies the builders of the objects that are created by
 * name. The private helpers make the launchers, walls, ground and frame, and convert canvas pixels
 * to world units where needed.
 */
using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>Builds the play field: the board with its walls, the launcher, and everything attached to them.</summary>
public static class PlayField
{
    /// <summary>
    /// In world units. Walls are shifted outwards by half of this, so their inner faces stay on the
    /// board's edges whatever the thickness.
    /// </summary>
    const float WallThickness = 0.5f;

    public static void Register()
    {
        Templates.Add("Ball", Ball.Build);
        Templates.Add("BallItem", BallItem.Build);
        Templates.Add("ScoreEffect", ScoreEffect.Build);
        Templates.Add("GoodText", PraisePhrase.Build);
        Templates.Add("RocketGetEffect", RocketGetEffect.Build);
        BlockKinds.Register();
        EffectTemplates.Register();
        ReadyBoosterEffectHandler.Register();
    }

    /// <summary>Returns a new play field. Its parts are placed in world units.</summary>
    public static SceneObject Build()
    {
        var blockParent = new SceneObject("blocks") { Position = new(0, Board.LowestRow) };
        var ballParent = new SceneObject("balls") { Position = new(0, Board.LaunchHeight) };
        var effectParent = new SceneObject("effects");
        var touchArea = new SceneObject("touch area", 2 * Board.Side, Board.Ceiling - Board.Ground) { new TouchArea() };
        // The midpoint of ground and ceiling, so that the box spans just these two. With a ground
        // at -5 and a ceiling at 7, the height is 12 and the centre 1.
        touchArea.Position = new(0, (Board.Ceiling + Board.Ground) / 2);
        var ballText = new Label("", new(24) { Outline = new(0xFF120B38), OutlineWidth = 0.11f });
        var count = new SceneObject("ball count", 90, 40) { ballText };
        // The label is laid out in canvas pixels, and this scale shrinks it to world units. At 100
        // pixels per unit, 90 by 40 becomes 0.9 by 0.4.
        count.Scale = new(1 / Canvas.PerUnit);
        var guideLine = new GuideLine();
        var hud = new PlayHud();
        var launcher = Shooter("shooter");
        // Made before the manager, because the laser handler needs the same instance that the
        // manager gets.
        var booster = new BoosterHandler(hud.Power, launcher);
        var game = new GameManager
        {
            ballParent = ballParent,
            blockParent = blockParent,
            effectParent = effectParent,
            touchArea = touchArea,
            ballText = ballText,
            hud = hud,
            guideLine = guideLine,
            shooterHandler = new() { imgShooter = launcher, imgDoubleShooter = Shooter("double shooter") },
            warningHandler = new(),
            joystickHandler = hud.Joystick,
            gameStart = new(),
            readyBoosterEffectHandler = new(),
            stopBallHandler = new(hud.StopBall),
            tutorialHandler = new(),
            boosterHandler = booster,
            doubleBallHandler = new(hud.DoubleBall, launcher),
            hammerHandler = new(hud.Hammer),
            laserBallHandler = new(hud.Laser, launcher, booster),
            thunderHandler = new(hud.Thunder),
            scoreHandler = hud.Score,
            fastForwardHandler = new(hud.Owner),
        };
        // The taps are connected only now, as their actions are methods of the finished manager.
        OnTap(hud.Hammer, game.OnClickHammer);
        OnTap(hud.Laser, game.OnClickLaser);
        OnTap(hud.DoubleBall, game.OnClickDoubleBall);
        OnTap(hud.Thunder, game.OnClickThunder);
        OnTap(hud.Undo, game.OnClickUndo);
        OnTap(hud.StopBall, game.StopAllBall);
        // Parts that already have an object of their own are added through it; handlers without
        // one become components of the root.
        return new("play field")
        {
            Frame(),
            Wall("left", new(-Board.Side - WallThickness / 2, 0), new(WallThickness, Canvas.Height / Canvas.PerUnit)),
            Wall("right", new(Board.Side + WallThickness / 2, 0), new(WallThickness, Canvas.Height / Canvas.PerUnit)),
            Wall("top", new(0, Board.Ceiling + WallThickness / 2), new(2 * Board.Side + 2 * WallThickness, WallThickness)),
            Ground(),
            touchArea,
            new SceneObject("warning") { game.warningHandler },
            blockParent,
            new SceneObject("guide line") { guideLine },
            game.shooterHandler.imgDoubleShooter,
            game.shooterHandler.imgShooter,
            new SceneObject("trails") { new BallTrails() },
            ballParent,
            count,
            effectParent,
            new SceneObject("lightning") { game.thunderHandler.Lightning },
            hud.Owner,
            game.gameStart.Owner,
            game.tutorialHandler.Owner,
            game.readyBoosterEffectHandler, game.stopBallHandler,
            game.boosterHandler, game.doubleBallHandler, game.hammerHandler, game.laserBallHandler, game.thunderHandler,
            game.shooterHandler, game,
        };
    }

    static void OnTap(ItemButton button, Action act)
    {
        // Assigning replaces an earlier action, so a button has one action at a time.
        button.Button.Tapped = _ =>
        {
            KzSoundHelper.Play("btn");
            act();
        };
    }

    static SceneObject Shooter(string name)
    {
        var dart = new SceneObject("dart") { new Picture("obj_shooter") { TakesPointer = false } };
        dart.Size = dart.Get<Picture>()!.Sprite!.InUnits();
        dart.Pivot = dart.Get<Picture>()!.Sprite!.Pivot;
        var glow = new Picture("fx_glow") { Blend = SpriteBlend.Add, Color = SKColors.White.WithAlpha(115), TakesPointer = false };
        return new(name) { new SceneObject("glow", 1.4f, 1.4f) { glow }, dart };
    }

    /// <summary>
    /// The place is the wall's centre. With a side of 4, the left wall is centred at -4.25 and
    /// reaches from -4.5 to -4.
    /// </summary>
    static SceneObject Wall(string name, Vector2 place, Vector2 size)
    {
        var collider = Collider.Box(size.X, size.Y);
        // The guide line casts against this layer to find its bounces.
        collider.Layer = Board.WallLayer;
        var wall = new SceneObject(name) { collider };
        wall.Position = place;
        return wall;
    }

    static SceneObject Ground()
    {
        // The guide line compares this name to end at the ground. Under another name, it would
        // show a bounce there.
        var ground = Wall("down", new(0, Board.Ground - WallThickness / 2), new(2 * Board.Side + 2 * WallThickness, WallThickness));
        ground.Add(new BgBottomCollider());
        return ground;
    }

    static SceneObject Frame()
    {
        var screen = new SceneObject("frame", Canvas.Width, Canvas.Height) { Scale = new(1 / Canvas.PerUnit) };
        BoardFrame.Cover(screen, new("board") { new BoardFrame() });
        return screen;
    }
}
