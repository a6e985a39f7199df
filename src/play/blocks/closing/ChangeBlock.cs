using System.Numerics;

namespace Zephra;

/// <summary>
/// A block with a shutter, which opens or closes when the rows move down. While the shutter is closed, the block can't be damaged.
/// </summary>
public class ChangeBlock : BoxBlock
{
    const float ShutterSeconds = 0.25f;

    /// <summary>The visible part of the open shutter, as a share of its height.</summary>
    const float RolledUp = 0.2f;

    SceneObject Shutter => Cover!.Children[0];

    /// <summary>Builds the shutter and the type's other pictures. The shutter rolls up to the block's upper edge.</summary>
    protected override SceneObject BuildCover(string[] pictures)
    {
        var shutter = BlockParts.Cover(pictures[0]);
        shutter.Pivot = new(0.5f, 1);
        shutter.Position = new(0, BlockParts.Brick.Y / 2);
        var cover = BlockParts.OfBrickSize("cover");
        cover.Add(shutter);
        cover.Add(BlockParts.Cover(pictures[1..]));
        return cover;
    }

    /// <summary>Opens the shutter if `info` is 1, and closes it if it's 0.</summary>
    public override void ChangeInfoPerTurn(int info)
    {
        IsOpen = info == 1;
        TT = (IsOpen, IsFixed) switch
        {
            (true, false) => TileType.CO,
            (false, false) => TileType.CC,
            (true, true) => TileType.FCO,
            (false, true) => TileType.FCC,
        };
        Shutter.ScaleTo(new Vector2(1, IsOpen ? RolledUp : 1), ShutterSeconds);
    }

    public override void SetInfo()
    {
        ChangeInfoPerTurn(TT is TileType.CO or TileType.FCO ? 1 : 0);
        Tween.Complete(Shutter);
    }

    /// <summary>
    /// Moves the block down, and opens or closes the shutter. The shutter doesn't change when the block has just come into view.
    /// </summary>
    public override void MoveDown()
    {
        base.MoveDown();
        if (IsFixed || height < Game.VisibleHeight - 1) ChangeInfoPerTurn(IsOpen ? 0 : 1);
    }
}
