namespace Zephra;

/// <summary>Has a shutter that opens and closes whenever the rows come down. Behind the closed shutter nothing can hurt it.</summary>
public class ChangeBlock : BoxBlock
{
    const float ShutterSeconds = 0.25f;

    /// <summary>What can be seen of the open shutter.</summary>
    const float RolledUp = 0.2f;

    SceneObject Shutter => Cover!.Children[0];

    /// <summary>The shutter hangs from the upper edge and rolls up there; what else there is holds it.</summary>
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

    /// <summary>1 opens, 0 closes.</summary>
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
        Shutter.ScaleTo(new System.Numerics.Vector2(1, IsOpen ? RolledUp : 1), ShutterSeconds);
    }

    public override void SetInfo()
    {
        ChangeInfoPerTurn(TT is TileType.CO or TileType.FCO ? 1 : 0);
        Tween.Complete(Shutter);
    }

    /// <summary>It keeps its state while it comes into view.</summary>
    public override void MoveDown()
    {
        base.MoveDown();
        if (IsFixed || height < Game.VisibleHeight - 1) ChangeInfoPerTurn(IsOpen ? 0 : 1);
    }
}
