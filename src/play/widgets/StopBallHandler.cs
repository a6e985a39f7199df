namespace Zephra;

public sealed class StopBallHandler : Component
{
    public void Init() { }
    public void StartTime() { }
    public void Reset() { }
    public void Stop() { }
    public void Pause() { }
    public void Resume() { }
}
