namespace Zephra;

/// The double ball: the next volley flies twice, mirrored.
public sealed class DoubleBallHandler : Component
{
    public bool IsFree => false;
    public bool IsLock => false;
    public bool IsUse => false;
    public int BallCount => 0;
    public void Init(int levelIndex) { }
    public void UpdateCost() { }
    public void Use(int ballCount) { }
    public void Release() { }
}
