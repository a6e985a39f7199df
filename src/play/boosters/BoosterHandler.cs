namespace Zephra;

/// The power-ball gauge.
public sealed class BoosterHandler : Component
{
    public bool IsUseBooster => false;
    public void Init(int boosterCount, bool isSameLevel) { }
    public void UpdateGauge() { }
    public void OnClickBooster() { }
    public void UseBooster() { }
    public void ReleaseBooster() { }
    public void ReleaseBoosterBallEffect() { }
    public void SetUndoData() { }
    public void Undo() { }
}
