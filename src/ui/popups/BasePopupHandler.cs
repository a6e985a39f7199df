namespace Zephra;

/// <summary>
/// The base of the game's popups. Each has a static method Open that takes what it shows and ends with the player's answer. Without an
/// answer, and where the popup couldn't be shown, that's the type's default.
/// </summary>
public abstract class BasePopupHandler<TAnswer> : PopupHandler
{
    CancellationTokenSource leaving = new();

    /// <summary>Whether the next show starts from the template again. Popups that a scene brings along always stay.</summary>
    protected virtual bool IsDestroyAfterClose => false;

    protected virtual string? EnterSound => "popup";
    protected virtual string? LeaveSound => "popup";
    protected virtual string ButtonSound => "btn";

    /// <summary>It's on top, at rest and not locked: its buttons and the back key may act.</summary>
    protected bool CanPress =>
        !IsPlayingAnimation && PopupManager.CurrentPopup == this && !ScreenMultiLock.IsLock && !ScreenLock.IsLock;

    /// <summary>Ends what the popup does by itself, so that it never touches its next show.</summary>
    protected CancellationToken Leaving => leaving.Token;

    /// <summary>Above the popup that is open, or in turn after it, with what is also handed over where it's opened by its name.</summary>
    protected static async Task<TAnswer?> Open<T>(object? param = null, bool inTurn = false) where T : BasePopupHandler<TAnswer>, new()
    {
        PopupTemplates.Add<T>();
        string name = typeof(T).Name;
        return await (inTurn ? PopupManager.QueueAsync(name, param) : PopupManager.ShowAsync(name, param)) is TAnswer answer
            ? answer : default;
    }

    /// <summary>Called with what it's to show, once it's there and before it can be seen. It isn't shown when this throws.</summary>
    protected virtual void Fill(object? param) { }

    /// <summary>For a popup that has nothing to show without it.</summary>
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

    /// <summary>Called at the latest when the popup leaves.</summary>
    protected void StopActing() => leaving.Cancel();

    /// <summary>Called by buttons that close the popup.</summary>
    protected void Answer(TAnswer? answer = default)
    {
        if (!CanPress) return;
        KzSoundHelper.Play(ButtonSound);
        ClosePopup(answer);
    }

    /// <summary>Called by buttons that leave the popup open, with what they do.</summary>
    protected void Press(Action action)
    {
        if (!CanPress) return;
        KzSoundHelper.Play(ButtonSound);
        action();
    }

    protected void Press(Func<Task> action) => Press(() => action().Forget());

    /// <summary>At once, unless another popup has come above this one meanwhile: then after that.</summary>
    protected virtual void ClosePopup(TAnswer? answer = default) => CloseOnTop(answer).Forget();

    async Task CloseOnTop(TAnswer? answer)
    {
        var show = leaving;
        await After.Until(() => HasGone() || PopupManager.CurrentPopup == this && !PopupManager.IsChanging);
        if (!HasGone()) PopupManager.Close(answer, IsDestroyAfterClose);

        bool HasGone() => !IsOn || leaving != show;
    }
}

/// <summary>For popups that just say something.</summary>
public abstract class BasePopupHandler : BasePopupHandler<object>;
