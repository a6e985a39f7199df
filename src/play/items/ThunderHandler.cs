namespace Zephra;

/// <summary>The thunder, a helper that weakens the visible blocks.</summary>
public sealed class ThunderHandler(ItemButton button)
    : ItemHandler(button, "thunder", price: 100, FirebaseData.use_thunder_count,
        Opening.Thunder, ItemTutorialPopup.Open<ThunderTutorialPopup>)
{
    /// <summary>The drawing of the bolts. Its object must be at the centre of the play field.</summary>
    public Lightning Lightning { get; } = new();

    /// <summary>Whether bolts are still striking.</summary>
    public bool IsAnimation => Lightning.Enabled;

    public override void Init(int levelIndex)
    {
        Release();
        base.Init(levelIndex);
    }

    public override void Use()
    {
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
