namespace Zephra;

/// <summary>The chest with the reward of an extreme level.</summary>
public sealed class ExtremeChest : Component
{
    const float Lean = 7;

    readonly Picture lid;

    public ExtremeChest(SceneObject on, float x, float y, float size)
    {
        on.Put(new("chest") { this }, x, y, size, size);
        Owner.Picture("chest_bottom_extreme", 0, 0, size, size);
        lid = Owner.Picture("chest_top_extreme", 0, 0, size, size);
    }

    public bool IsOpen
    {
        set => lid.Name = value ? "chest_top_open_extreme" : "chest_top_extreme";
    }

    /// <summary>Rocks the chest, as if something wanted to get out.</summary>
    public Task Rock()
    {
        (float Angle, float Seconds)[] ways = [(-Lean, 0.15f), (Lean, 0.2f), (-Lean, 0.15f), (Lean, 0.2f), (0, 0.05f)];
        var rocking = new Sequence();
        foreach (var (angle, seconds) in ways) rocking.Append(Owner.TurnTo(angle, seconds));
        return rocking.Wait(0.3f).On(Owner).Done();
    }
}
