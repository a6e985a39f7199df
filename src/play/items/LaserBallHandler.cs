namespace Zephra;

/// The laser: the next volley strikes rows and columns.
public sealed class LaserBallHandler : Component
{
    public bool IsFree => false;
    public bool IsLock => false;
    public void Init(int levelIndex) { }
    public void UpdateCost() { }
    public void Use() { }
    public void UseVideoItem() { }
    public void ReleaseLaser() { }
}
