namespace Zephra;

/// <summary>The hammer: breaks the lowest row.</summary>
public sealed class HammerHandler(ItemButton button)
    : ItemHandler(button, "hammer", price: 100, tutorialLevel: 9, ItemTutorialPopup.Open<HammerTutorialPopup>)
{
    public override void Use()
    {
        UnlockOnce("USE_HAMMER_ITEM");
        if (!IsFree) FirebaseData.use_hammer_count++;
        base.Use();
    }
}
