namespace QarthModule.Lumio;

/// A popup that is open or waits for its turn, with what it was asked for and who wants to hear of its end.
public sealed class PopupItem(string name, object? param, Action<object?>? closeCallback = null)
{
    readonly TaskCompletionSource<object?> closed = new();

    public string Name => name;
    public object? Param => param;

    /// Set when its show begins: one that waits may find a new instance.
    public IPopupHandler Popup { get; set; } = null!;

    /// Its first follower, shown when this one closes; followers form a chain.
    public PopupItem? NextPopupItem { get; set; }

    /// What the popup is closed with; comes in any case.
    public Task<object?> Result => closed.Task;

    public void QueuePopup(PopupItem item)
    {
        var last = this;
        while (last.NextPopupItem != null) last = last.NextPopupItem;
        last.NextPopupItem = item;
    }

    public void CallCloseCallback(object? result)
    {
        if (closeCallback != null) Guard.Try(() => closeCallback(result));
        closed.TrySetResult(result);
    }

    /// Answers only who awaits it: there was no popup that could close.
    public void Refuse() => closed.TrySetResult(PopupManager.Refused);
}
