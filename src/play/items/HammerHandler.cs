namespace Zephra;

/// <summary>The hammer, a helper that breaks the lowest row.</summary>
public sealed class HammerHandler(ItemButton button)
    : ItemHandler(button, "hammer", price: 100, FirebaseData.use_hammer_count,
        Opening.Hammer, ItemTutorialPopup.Open<HammerTutorialPopup>)
{
    static readonly Kept<bool> isUnlocked = new("USE_HAMMER_ITEM");

    public override void Use()
    {
        UnlockOnce(isUnlocked);
        base.Use();
    }
}
