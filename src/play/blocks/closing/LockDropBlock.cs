namespace Zephra;

/// <summary>
/// A block wrapped in one to three bands, which can't be damaged until they're gone. While it's in view, each volley removes one band.
/// </summary>
public sealed class LockDropBlock : BoxBlock
{
    int downCount;

    Picture Wrapping => Cover!.Get<Picture>()!;

    public override void SetInfo()
    {
        downCount = TT switch { TileType.LOCKDROP3 => 3, TileType.LOCKDROP2 => 2, _ => 1 };
        ShowWrapping();
    }

    void ShowWrapping()
    {
        IsOpen = downCount == 0;
        Wrapping.Enabled = !IsOpen;
        if (!IsOpen) Wrapping.Name = $"brick_land_{downCount - 1}";
    }

    public override void MoveDown()
    {
        base.MoveDown();
        if (!IsOpen && height < Game.VisibleHeight - 1) ChangeInfoPerTurn(0);
    }

    /// <summary>Removes a band. The parameter isn't used.</summary>
    public override void ChangeInfoPerTurn(int info)
    {
        downCount--;
        ShowWrapping();
        Game.ShowEffect(IsOpen ? "WrappingCrash" : "BandCrash", Position);
    }
}
