using System.Numerics;

namespace Zephra;

/// Two by two bricks with one life. Only the bright one can be hurt; it goes on to the next whenever the rows come down.
public sealed class TxTBlock : BoxBlock
{
    /// The way that the bright brick goes round, from the block's own cell.
    static readonly (int Right, int Up)[] dir = [(0, 0), (0, 1), (1, 1), (1, 0)];

    const float GoSeconds = 0.3f;

    int curIndex;

    protected override int Span => 2;
    public override int HitX => x + dir[curIndex].Right;
    public override int HitY => height + dir[curIndex].Up;
    public override Vector2 HitPosition => Position + PlaceOf(curIndex) * Game.BlockScale;

    /// Where one of its bricks lies, seen from the middle.
    public static Vector2 PlaceOf(int index) =>
        new((dir[index].Right - 0.5f) * Board.CellWidth, (dir[index].Up - 0.5f) * Board.CellHeight);

    public override void SetInfo()
    {
        curIndex = 0;
        Tween.Kill(Picture.Owner);
        Picture.Owner.Offset = PlaceOf(0);
    }

    protected override Sprite? NumberPlate => Sprites.Find("brick_text_plate");

    // ---- Hits ----

    public override bool Covers(int column, int row) => column == HitX && row == HitY;

    /// Whether a place on its edge belongs to the bright brick.
    public bool IsHit(Vector2 place)
    {
        var way = Vector2.Abs(place - HitPosition) / Game.BlockScale;
        return way.X <= Board.CellWidth / 2 && way.Y <= Board.CellHeight / 2;
    }

    public override void OnContact(in Meeting meeting)
    {
        if (IsHit((Vector2)meeting.Contact.Point)) base.OnContact(meeting);
    }

    protected override void ShowCrash()
    {
        for (int i = 1; i < dir.Length; i++)
            Game.ShowEffect("BlockCrash", Position + PlaceOf(i) * Game.BlockScale).Get<BlockCrashEffect>()!.SetColor(BgIndex);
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

    void GoRound()
    {
        curIndex = (curIndex + 1) % dir.Length;
        Picture.Owner.OffsetTo(PlaceOf(curIndex), GoSeconds);
    }
}
