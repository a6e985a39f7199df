namespace Zephra;

/// The thunder: weakens every visible block.
public sealed class ThunderHandler : Component
{
    public bool IsFree => false;
    public bool IsLock => false;
    public bool IsAnimation => false;
    public void Init(int levelIndex) { }
    public void UpdateCost() { }
    public void Use() { }
    public void ShowThunder(float animationSpeed) { }
    public void Release() { }
}
