namespace Zephra;

/// <summary>
/// The base of the game's popups. Each has a static Open method, which takes what the popup shows and returns the player's answer. If the
/// player closes it without an answer, or if it can't be shown, the answer is the type's default.
/// </summary>
public abstract class BasePopupHandler<TAnswer> : PopupHandler
{
    CancellationTokenSource leaving = new();

    /// <summary>
    /// Whether the popup is destroyed after it was closed, and built anew for the next time. Popups that belong to a scene always stay.
    /// </summary>
    protected virtual bool IsDestroyAfterClose => false;

    protected virtual string? EnterSound => "popup";
    protected virtual string? LeaveSound => "popup";
    protected virtual string ButtonSound => "btn";

    /// <summary>Whether the popup's buttons and Escape may act: it's on top, doesn't move, and the screen isn't locked.</summary>
    protected bool CanPress => !IsPlayingAnimation && PopupManager.CurrentPopup == this && !ScreenMultiLock.IsLock && !ScreenLock.IsLock;

    /// <summary>
    /// Cancelled when the popup leaves. The popup's tasks must end then: otherwise they would change the popup when it's shown again.
    /// </summary>
    protected CancellationToken Leaving => leaving.Token;

    /// <summary>Opens the popup above the current one. With `inTurn`, it waits until the current one has closed.</summary>
    protected static async Task<TAnswer?> Open<T>(object? param = null, bool inTurn = false) where T : BasePopupHandler<TAnswer>, new()
    {
        PopupTemplates.Add<T>();
        string name = typeof(T).Name;
        return await (inTurn ? PopupManager.QueueAsync(name, param) : PopupManager.ShowAsync(name, param)) is TAnswer answer
            ? answer : default;
    }

    /// <summary>
    /// Sets what the popup shows. The parameter is that of <see cref="Open"/>. If this method throws, the popup isn't shown.
    /// </summary>
    protected virtual void Fill(object? param) { }

    /// <summary>Returns the parameter, or throws if it's of another type.</summary>
    protected TParam Needed<TParam>(object? param) =>
        param is TParam needed ? needed
        : throw new ArgumentException($"{GetName()} can't show \"{param}\": it needs a {typeof(TParam).Name}");

    public override void OnWillEnter(object? param)
    {
        leaving = new();
        Fill(param);
        if (EnterSound is { } sound) KzSoundHelper.Play(sound);
    }

    public override void OnWillLeave()
    {
        StopActing();
        if (LeaveSound is { } sound) KzSoundHelper.Play(sound);
    }

    public override void OnEscape()
    {
        if (CanPress) ClosePopup();
    }

    /// <summary>Cancels <see cref="Leaving"/>. Called when the popup leaves, or earlier by the popup itself.</summary>
    protected void StopActing() => leaving.Cancel();

    /// <summary>Closes the popup with an answer. Called by its buttons.</summary>
    protected void Answer(TAnswer? answer = default)
    {
        if (!CanPress) return;
        KzSoundHelper.Play(ButtonSound);
        ClosePopup(answer);
    }

    /// <summary>Performs a button's action and leaves the popup open.</summary>
    protected void Press(Action action)
    {
        if (!CanPress) return;
        KzSoundHelper.Play(ButtonSound);
        action();
    }

    protected void Press(Func<Task> action) => Press(() => action().Forget());

    /// <summary>Closes the popup as soon as it's on top and no popup is opening or closing.</summary>
    protected virtual void ClosePopup(TAnswer? answer = default) => CloseOnTop(answer).Forget();

    async Task CloseOnTop(TAnswer? answer)
    {
        var show = leaving;
        await After.Until(() => HasGone() || PopupManager.CurrentPopup == this && !PopupManager.IsChanging);
        if (!HasGone()) PopupManager.Close(answer, IsDestroyAfterClose);

        bool HasGone() => !IsOn || leaving != show;
    }
}

/// <summary>The base of popups that have no answer.</summary>
public abstract class BasePopupHandler : BasePopupHandler<object>;
