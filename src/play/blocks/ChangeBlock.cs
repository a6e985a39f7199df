namespace Zephra;

/// Has a shutter that opens and closes whenever the rows come down. Behind the closed shutter nothing can hurt it.
public class ChangeBlock : BoxBlock
{
    public override void ChangeInfoPerTurn(int info)
    {
        IsOpen = info == 1;
        TT = IsOpen ? TileType.CO : TileType.CC;
    }
}
