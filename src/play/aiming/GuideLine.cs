using System.Numerics;
using SkiaSharp;

namespace Zephra;

/// <summary>
/// The dotted line that shows where the first ball will fly: up to its first bounce and a little further. With power balls, it also marks
/// the blocks that they will hit.
/// </summary>
public sealed class GuideLine : Drawable
{
    const float DotSpacing = 0.1f, FarAway = 20;
    const int MaxDots = 200, MaxDotsAfterBounce = 10;

    /// <summary>The number of balls that demonstrate a shot.</summary>
    const int ShownBalls = 5;

    /// <summary>The distance between two of these balls in world units, and their speed in world units per second.</summary>
    const float ShownApart = 0.5f, ShownSpeed = 7;

    readonly SpriteBatch dots = new(Sprites.Find("obj_guide")!);
    readonly List<(Vector2 Place, float Alpha)> guideList = [];

    /// <summary>The positions at which the ball will bounce.</summary>
    readonly List<Vector2> bounces = [];

    /// <summary>The blocks that the power ball will hit.</summary>
    readonly List<CBlock> boosterguideList = [];

    /// <summary>Seconds since the demonstrated shot was launched. 0 if there's none.</summary>
    float shownShot;

    public GuideLine() => TakesPointer = false;

    static GameManager Game => GameManager.Instance;

    public void Init() => Release();

    public void Release()
    {
        shownShot = 0;
        guideList.Clear();
        bounces.Clear();
        boosterguideList.Clear();
    }

    /// <summary>Adds the line for a shot in this direction. With the double ball, there are two lines.</summary>
    public void UpdateGuideLine(Vector2 ball, Vector2 direction)
    {
        bool isPower = Game.boosterHandler.IsUseBooster;
        for (int leg = 0; leg < 2; leg++)
        {
            var hit = Physics.Cast(ball, direction * FarAway, Board.BallRadius, Board.WallLayer | Board.BlockLayer, out var contact);
            if (hit == null) return;
            var place = (Vector2)contact.Center;
            bool isLast = leg == 1 || hit.Owner.Name == "down"; // the ground
            SetGuide(ball, direction, Vector2.Distance(ball, place), isLast);
            if (isPower && hit.Owner.GetUpwards<CBlock>() is { } target && WillSpread(target, (Vector2)contact.Point))
            {
                UpdateBoosterGuide(target);
                isPower = false;
            }
            if (isLast) return;
            bounces.Add(place);
            direction = Vector2.Reflect(direction, (Vector2)contact.Normal);
            ball = place;
        }
    }

    /// <summary>Demonstrates a shot: draws balls on the line, at their positions this many seconds after the launch.</summary>
    public void ShowShot(float seconds) => shownShot = seconds;

    void SetGuide(Vector2 start, Vector2 direction, float length, bool isLast)
    {
        int most = isLast ? MaxDotsAfterBounce : MaxDots;
        for (int i = 1; i <= most && i * DotSpacing < length; i++)
            guideList.Add((start + direction * (i * DotSpacing), isLast ? 1 - i / (most + 1f) : 1));
    }

    /// <summary>Marks the blocks that a power ball hits: the target, and those around it.</summary>
    void UpdateBoosterGuide(CBlock target)
    {
        for (int row = target.HitY - 1; row <= target.HitY + 1; row++)
            for (int column = target.HitX - 1; column <= target.HitX + 1; column++)
                if (Game.GetSlot(column, row)?.Top is { } block && CanShowBoosterGuide(block) && block.IsHit(column, row)
                    && !boosterguideList.Contains(block))
                    boosterguideList.Add(block);
    }

    /// <summary>
    /// Whether a power ball that hits a block at this position also hits the blocks around it. Steel blocks, and the dull bricks of a large
    /// block, only make it bounce.
    /// </summary>
    static bool WillSpread(CBlock block, Vector2 place) => CanShowBoosterGuide(block) && (block as TxTBlock)?.IsHit(place) != false;

    static bool CanShowBoosterGuide(CBlock block) =>
        block is { IsRemove: false, TT: not TileType.GC } and not (TokenBlock or InfinityFixedBlock);

    // ---- Looks ----

    protected override int? Fingerprint => guideList.Count + boosterguideList.Count == 0 ? 0 : null;

    /// <summary>Draws in world coordinates with y reversed, as the object's origin is the centre of the world.</summary>
    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        foreach (var block in boosterguideList) block.DrawOn(canvas, Sprites.Find(MarkOf(block)));
        if (guideList.Count == 0) return;
        float width = dots.Sprite.InUnits().X;
        foreach (var (place, alpha) in guideList) dots.Add(place.X, -place.Y, width, color: SKColors.White.WithAlpha((byte)(255 * alpha)));
        dots.Draw(canvas);
        var ball = Sprites.Find(Game.boosterHandler.IsUseBooster ? "obj_ball_power" : Game.BallSpriteName);
        foreach (var place in bounces) ball?.Draw(canvas, Around(place, ball.InUnits()));
        if (ball == null || shownShot == 0) return;
        for (int i = 0; i < ShownBalls; i++)
        {
            float way = (shownShot * ShownSpeed - i * ShownApart) / DotSpacing;
            if (way < 0 || way >= guideList.Count - 1) continue;
            var (from, alpha) = guideList[(int)way];
            var place = Vector2.Lerp(from, guideList[(int)way + 1].Place, way % 1);
            ball.Draw(canvas, Around(place, ball.InUnits()), SKColors.White.WithAlpha((byte)(255 * alpha)));
        }
    }

    static string MarkOf(CBlock block) =>
        block is CornerBlock or RotBlock ? $"{block.Kind.PicturesAt(1)[0]}_lightning" : "obj_brick_1_lightning";

    static SKRect Around(Vector2 place, Vector2 size) => SKRect.Create(place.X - size.X / 2, -place.Y - size.Y / 2, size.X, size.Y);
}
