namespace Zephra;

/// <summary>The hammer: breaks the lowest row.</summary>
public sealed class HammerHandler(ItemButton button)
    : ItemHandler(button, "hammer", price: 100, Opening.Hammer, ItemTutorialPopup.Open<HammerTutorialPopup>)
{
    static readonly Kept<bool> isUnlocked = new("USE_HAMMER_ITEM");

    public override void Use()
    {
        UnlockOnce(isUnlocked);
        if (!IsFree) FirebaseData.use_hammer_count.Value++;
        base.Use();
    }
}
