namespace Zephra;

public enum PremiumPassClearWidgetState { NoOpen, Lock, UnlockEvent, Unlock }

/// What a clear brings to the season pass. There's no season to show yet.
public sealed class PremiumPassClearWidget : Component
{
    public void Expose(PremiumPassClearWidgetState state) { }
    public Task Animate() => Task.CompletedTask;
    public void Release() { }
}
