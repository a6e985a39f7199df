namespace Zephra;

/// The hammer: breaks the lowest row.
public sealed class HammerHandler : Component
{
    public bool IsFree => false;
    public bool IsLock => false;
    public void Init(int levelIndex) { }
    public void UpdateCost() { }
    public void Use() { }
    public void ShowGlowAnimation() { }
    public void StopGlowAnimation() { }
}
