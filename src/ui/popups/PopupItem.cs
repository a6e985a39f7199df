namespace QarthModule.Lumio;

/// <summary>A popup that is open or waits for its turn, with what it was asked for and who wants to hear of its end.</summary>
public sealed class PopupItem(string name, object? param, Action<object?>? closeCallback = null)
{
    readonly TaskCompletionSource<object?> closed = new();

    public string Name => name;
    public object? Param => param;

    /// <summary>Set when its show begins: one that waits may find a new instance.</summary>
    public IPopupHandler Popup { get; set; } = null!;

    /// <summary>Of its show, among all that there have been.</summary>
    public int Number { get; set; }

    /// <summary>Its first follower, shown when this one closes; followers form a chain.</summary>
    public PopupItem? NextPopupItem { get; set; }

    /// <summary>What the popup is closed with; comes in any case.</summary>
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

    /// <summary>Answers only who awaits it: there was no popup that could close.</summary>
    public void Refuse() => closed.TrySetResult(PopupManager.Refused);
}
