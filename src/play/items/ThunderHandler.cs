namespace Zephra;

/// The thunder: weakens every visible block.
public sealed class ThunderHandler(ItemButton button)
    : ItemHandler(button, "thunder", price: 100, tutorialLevel: 23, ItemTutorialPopup.Open<ThunderTutorialPopup>)
{
    /// For the middle of the play field.
    public Lightning Lightning { get; } = new();

    public override void Init(int levelIndex)
    {
        Release();
        base.Init(levelIndex);
    }

    public override void Use()
    {
        if (!IsFree) FirebaseData.use_thunder_count++;
        ShowThunder(1);
        base.Use();
    }

    public void ShowThunder(float animationSpeed)
    {
        KzSoundHelper.PlayOnce("thunder");
        Lightning.Strike(animationSpeed);
    }

    public void Release() => Lightning.Enabled = false;
}
