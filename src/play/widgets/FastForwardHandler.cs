namespace Zephra;

public sealed class FastForwardHandler : Component
{
    public void Init() { }
    public void StartFastForword() { }
    public void ReleaseFastForward() { }
    public void Pause() { }
    public void Resume() { }
}
