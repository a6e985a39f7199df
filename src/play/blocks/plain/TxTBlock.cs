using System.Numerics;

namespace Zephra;

/// <summary>
/// Two by two bricks that share one life. Only the bright one can be damaged. When the rows move, the next brick becomes the bright one.
/// </summary>
public sealed class TxTBlock : BoxBlock
{
    const float GoSeconds = 0.3f;
    const string Plate = "brick_text_plate";

    /// <summary>The order in which the bricks are bright, relative to the block's own cell.</summary>
    static readonly (int Right, int Up)[] dir = [(0, 0), (0, 1), (1, 1), (1, 0)];

    /// <summary>The gap between two bricks, in world units.</summary>
    static readonly float gap = Board.CellWidth - BlockParts.Brick.X;

    /// <summary>The offset from the centre of the block's own cell, the lower left one, to the centre of all four.</summary>
    static readonly Vector2 middle = GetSize() / 2;
    static readonly Vector2 size = 2 * middle + BlockParts.Brick;

    int curIndex;

    public TxTBlock() => Collider = Collider.Box(size.X, size.Y, middle);

    public override int HitX => x + dir[curIndex].Right;
    public override int HitY => height + dir[curIndex].Up;
    public override Vector2 HitPosition => Dull(curIndex).WorldCenter;

    /// <summary>
    /// Returns the dull brick with this index. The dull bricks stay at their places in the block, even while the bright one is on its way.
    /// </summary>
    SceneObject Dull(int index) => Cover!.Children[index];

    /// <summary>Builds four dull bricks, the bright one on one of them, and the plate for the number above all.</summary>
    public override SceneObject Build(BlockKind kind)
    {
        Picture.Name = "obj_brick_1";
        var bricks = Cover = new("bricks");
        for (int i = 0; i < dir.Length; i++)
        {
            var dull = BlockParts.Cover("obj_brick_disable");
            dull.Position = PlaceOf(i);
            bricks.Add(dull);
        }
        bricks.Add(BlockParts.OfBrickSize("bright", [Picture, .. DamagePictures]));
        var plate = BlockParts.Cover(Plate);
        plate.Scale = new(0.8f);
        bricks.Add(plate);
        var made = new SceneObject(kind.Template, size.X, size.Y) { bricks, BlockParts.Around(TextLife!), Collider, Motion, this };
        made.Pivot = new Vector2(0.5f) - middle / size;
        return made;
    }

    /// <summary>Returns the position of a brick, relative to the centre of all four.</summary>
    static Vector2 PlaceOf(int index) => new((dir[index].Right - 0.5f) * Board.CellWidth, (dir[index].Up - 0.5f) * Board.CellHeight);

    public override void SetInfo()
    {
        ChangeInfoPerTurn(0);
        Tween.Complete(Picture.Owner);
    }

    public override void SetSprite(int index)
    {
        base.SetSprite(index);
        ShowSprite($"obj_brick_{index}");
    }

    protected override Sprite? NumberPlate => Sprites.Find(Plate);

    // ---- Hits ----

    public override bool IsHit(int column, int row) => column == HitX && row == HitY;

    /// <summary>Whether a position on the block's edge belongs to the bright brick.</summary>
    public bool IsHit(Vector2 place) => Dull(curIndex).Covers(place, gap / 2);

    public override void OnContact(in BodyContact contact)
    {
        if (IsHit((Vector2)contact.Geometry.Point)) base.OnContact(contact);
    }

    protected override void ShowCrash()
    {
        for (int i = 1; i < dir.Length; i++)
            Game.ShowEffect("BlockCrash", Dull(i).WorldCenter).Get<BlockCrashEffect>()!.SetColor(BgIndex);
    }

    // ---- Rows ----

    public override void MoveDown()
    {
        int before = height;
        base.MoveDown();
        bool hasJustComeIntoView = height < before && height >= Game.VisibleHeight - 1;
        if (!hasJustComeIntoView) GoRound();
    }

    public override void MoveUp(int count)
    {
        base.MoveUp(count);
        GoRound();
    }

    void GoRound() => ChangeInfoPerTurn((curIndex + 1) % dir.Length);

    /// <summary>Sets which of the bricks is the bright one.</summary>
    public override void ChangeInfoPerTurn(int info)
    {
        curIndex = info;
        Picture.Owner.OffsetTo(PlaceOf(curIndex), GoSeconds);
    }
}
