namespace QarthModule.Lumio;

/// <summary>A popup that is open or queued, with its parameter and the callback for its end.</summary>
public sealed class PopupItem(string name, object? param, Action<object?>? closeCallback = null)
{
    readonly TaskCompletionSource<object?> closed = new();

    public string Name => name;
    public object? Param => param;

    /// <summary>Only set when the popup is shown. Until then, a queued popup may be destroyed and built anew.</summary>
    public IPopupHandler Popup { get; set; } = null!;

    /// <summary>The popup's position among all that were opened in this run, counted from 1.</summary>
    public int Number { get; set; }

    /// <summary>The first popup that is queued behind this one. Each queued popup can have another one behind it.</summary>
    public PopupItem? NextPopupItem { get; set; }

    /// <summary>The answer with which the popup is closed, or <see cref="PopupManager.Refused"/> if it couldn't be shown.</summary>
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

    /// <summary>Completes the result without calling back, as the popup couldn't be shown.</summary>
    public void Refuse() => closed.TrySetResult(PopupManager.Refused);
}
