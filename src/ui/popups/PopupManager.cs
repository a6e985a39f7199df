namespace QarthModule.Lumio;

/// <summary>
/// Opens popups by name, one above the other, and returns their answers to the code that opened them. Only one popup can be opening or
/// closing at a time, and the player can't press anything meanwhile.
/// </summary>
public static class PopupManager
{
    /// <summary>The result of <see cref="ShowAsync"/> if the popup couldn't be shown.</summary>
    public static readonly object Refused = new();

    sealed class State
    {
        public readonly Dictionary<string, IPopupHandler> Popups = [];

        /// <summary>The open popups, the top one last.</summary>
        public readonly List<PopupItem> Stack = [];

        public Change? Running;
        public int ShowCount;

        /// <summary>When the last open popup was closed, in seconds since the program's start.</summary>
        public double LastAllClosedTime = double.NegativeInfinity;

        public IPopupMemoryPolicy MemoryPolicy = new PopupInstantiatePolicy();
    }

    static readonly PerRun<State> state = new(() => new());

    static Dictionary<string, IPopupHandler> popups => state.Value.Popups;
    static List<PopupItem> popupStack => state.Value.Stack;
    static ref Change? running => ref state.Value.Running;

    /// <summary>The opening or closing of a popup. It locks the screen until it's disposed.</summary>
    sealed class Change : IDisposable
    {
        readonly IDisposable screenLock = ScreenMultiLock.Lock();

        public Change(PopupItem item)
        {
            Item = item;
            running = this;
        }

        public PopupItem Item { get; }

        public void Dispose()
        {
            screenLock.Dispose();
            if (running == this) running = null;
        }
    }

    public static bool IsChanging => running != null;
    public static IPopupHandler? CurrentPopup => Top?.Popup;

    /// <summary>The number of popups that were shown in this run.</summary>
    internal static int ShowCount => state.Value.ShowCount;

    /// <summary>Whether the player can use a popup that was opened after <see cref="ShowCount"/> had this value.</summary>
    internal static bool IsAwaitingAnswer(int showCount) => !IsChanging && HasNewer(showCount);

    /// <summary>Whether a popup that was opened after <see cref="ShowCount"/> had this value is on top. It may still be opening.</summary>
    internal static bool HasNewer(int showCount) => Top is { } top && top.Number > showCount;

    /// <summary>Whether all popups have been closed for more than this number of seconds.</summary>
    public static bool IsAllPopupClosedWithin(double seconds) =>
        Top == null && !IsChanging && Clock.SinceStart - state.Value.LastAllClosedTime > seconds;

    /// <summary>Waits until no popup is opening or closing.</summary>
    public static async Task WaitStable()
    {
        while (IsChanging) await After.Until(() => !IsChanging);
    }

    static PopupItem? Top => popupStack.Count > 0 ? popupStack[^1] : null;

    public static IGlobalPopupAnimation? GlobalAnimation { get; set; }

    /// <summary>Creates popups that no scene has registered, and decides whether closed ones are destroyed.</summary>
    public static IPopupMemoryPolicy MemoryPolicy { get => state.Value.MemoryPolicy; set => state.Value.MemoryPolicy = value; }

    // ---- Known popups ----

    /// <summary>Registers a popup. Returns false, and logs an error, if the name is taken.</summary>
    public static bool Add(string name, IPopupHandler popup) => popups.Register(name, popup);

    public static void Remove(string name) => popups.Remove(name);
    public static bool Contains(string name) => popups.ContainsKey(name);
    public static void ClearPopups() => popups.Clear();
    public static bool IsOpen(string name) => popupStack.Exists(item => item.Name == name);
    public static int GetPopupCount() => popups.Count;
    public static int GetPopupStackCount() => popupStack.Count;

    static IPopupHandler? LoadOrCreatePopup(string name)
    {
        if (popups.TryGetValue(name, out var popup)) return popup;
        PopupTemplates.Add(name);
        Guard.Try(() => popup = MemoryPolicy.LoadPopup(name));
        if (popup != null) Add(name, popup);
        else
        {
            Debugger.Error("LoadOrCreatePopup: PopupHandler == null");
            Debugger.Error($"POPUP NOT EXIST: {name}");
        }
        return popup;
    }

    // ---- Show ----

    public static void Show(string name, Action<object?> closeCallback) => Show(name, null, closeCallback);

    /// <summary>
    /// Shows a popup, and calls back when it's closed. Does nothing, and never calls back, if another popup is opening or closing, or if
    /// this one is open already.
    /// </summary>
    public static void Show(string name, object? param = null, Action<object?>? closeCallback = null) =>
        ShowInternal(new(name, param, closeCallback)).Forget();

    /// <summary>
    /// Shows a popup as soon as no other one is opening or closing. Returns its answer when it's closed, or <see cref="Refused"/> if it
    /// couldn't be shown.
    /// </summary>
    public static async Task<object?> ShowAsync(string name, object? param = null)
    {
        await WaitStable();
        var item = new PopupItem(name, param);
        ShowInternal(item).Forget();
        return await item.Result;
    }

    /// <summary>
    /// Shows the popup at once if none is open. Otherwise the popup is queued behind the top one, and is shown when its turn comes.
    /// </summary>
    public static void Queue(string name, object? param = null, Action<object?>? closeCallback = null) =>
        QueueInternal(new(name, param, closeCallback)).Forget();

    public static Task<object?> QueueAsync(string name, object? param = null)
    {
        var item = new PopupItem(name, param);
        QueueInternal(item).Forget();
        return item.Result;
    }

    static Task QueueInternal(PopupItem item)
    {
        if ((Top ?? running?.Item) is not { } leader) return ShowInternal(item);
        if (LoadOrCreatePopup(item.Name) == null) item.Refuse();
        else leader.QueuePopup(item);
        return Task.CompletedTask;
    }

    static async Task ShowInternal(PopupItem item)
    {
        if (IsChanging) Debugger.Warning("Popup IsChanging");
        else if (LoadOrCreatePopup(item.Name) is { } popup)
        {
            item.Popup = popup;
            if (popup.IsActivePopup()) Debugger.Warning("Target Popup is Active Already.");
            else if (await ShowInternalAsync(item)) return;
        }
        item.Refuse();
        if (item.NextPopupItem is { } next) await QueueInternal(next);
    }

    /// <summary>Shows a popup. Returns false if it can't be filled.</summary>
    static async Task<bool> ShowInternalAsync(PopupItem item)
    {
        Debugger.Verbose("PopupManager.ShowInternalAsync START");
        var popup = item.Popup;
        using var _ = new Change(item);
        popup.AddSortingOrder(CurrentPopup is { } below ? below.GetSortingOrder() + 1 : 1);
        item.Number = ++state.Value.ShowCount;
        popupStack.Add(item);
        await After.FrameIfBusy(); // building the popup may have taken long
        if (!popupStack.Contains(item)) return true;
        popup.Show();
        if (!Guard.Try(() => popup.OnWillEnter(item.Param)))
        {
            // A popup that couldn't be filled would only be in the way.
            popupStack.Remove(item);
            PopupEvent.TellWillLeave(popup);
            PopupEvent.TellDidLeave(popup);
            Hide(popup);
            return false;
        }
        PopupEvent.PublishOnWillEnter();
        await Animate(popup, isEntry: true);
        if (!popupStack.Contains(item)) return true; // a new scene may have removed the popup meanwhile
        EscapeButtonHandler.Instance.PushListener(popup);
        Guard.Try(() => popup.OnDidEnter(item.Param));
        PopupEvent.PublishOnDidEnter();
        return true;
    }

    static async Task Animate(IPopupHandler popup, bool isEntry)
    {
        string name = popup.GetName();
        bool isGlobal = GlobalAnimation is { } global && (isEntry ? global.CanAnimateIn(name) : global.CanAnimateOut(name));
        if ((isGlobal ? GlobalAnimation : popup.GetAnimation()) is not { } animation) return;
        popup.IsPlayingAnimation = true;
        await Guard.Try(isEntry ? animation.AnimationIn : animation.AnimationOut);
        popup.IsPlayingAnimation = false;
    }

    // ---- Close. Except for Clear, these methods do nothing while a popup is opening or closing ----

    /// <summary>
    /// Closes the top popup and shows the one that is queued behind it. With destroy, the closed popup is built anew the next time; popups
    /// that belong to a scene are never destroyed.
    /// </summary>
    public static void Close(object? param = null, bool destroy = true)
    {
        if (!IsChanging && Top is { } top) CloseInternalAsync(top, param, destroy).Forget();
    }

    /// <summary>Closes the top popup without an animation, before the call returns.</summary>
    public static void CloseImmediate(object? param = null)
    {
        if (!IsChanging && Top is { } top) CloseInternalAsync(top, param, destroy: false, isAnimated: false).Forget();
    }

    /// <summary>Closes the popup with this name. If there are several, the lowest one.</summary>
    public static void CloseByName(string name, object? param = null, bool destroy = true)
    {
        if (!IsChanging && popupStack.Find(item => item.Name == name) is { } item) CloseInternalAsync(item, param, destroy).Forget();
    }

    /// <summary>Closes all popups one after the other, also those that were queued.</summary>
    public static void CloseAll(object? param = null, bool destroy = true) => CloseAllAsync(param, destroy).Forget();

    static async Task CloseAllAsync(object? param, bool destroy)
    {
        while (!IsChanging && Top is { } top) await CloseInternalAsync(top, param, destroy);
    }

    /// <summary>Closes all open popups before the call returns. Popups that were queued behind them are shown afterwards.</summary>
    public static void CloseAllImmediate(object? param = null, bool destroy = true)
    {
        if (IsChanging || Top is not { } top) return;
        PopupItem[] closed = [.. Enumerable.Reverse(popupStack)];
        popupStack.Clear();
        using (new Change(top))
            foreach (var item in closed)
            {
                PopupEvent.TellWillLeave(item.Popup);
                PopupEvent.TellDidLeave(item.Popup);
                Hide(item.Popup, destroy);
            }
        foreach (var item in closed) item.CallCloseCallback(param);
        foreach (var item in closed)
            if (item.NextPopupItem is { } next) QueueInternal(next).Forget();
    }

    /// <summary>
    /// Closes all popups, open or queued, with the answer null. Called at the start of a scene. A popup that is already closing isn't
    /// interrupted.
    /// </summary>
    public static void Clear()
    {
        if (running is { } entry && popupStack.Contains(entry.Item)) entry.Dispose();
        List<PopupItem> dropped = [.. popupStack];
        popupStack.Clear();
        if (dropped is [.., var top])
        {
            PopupEvent.TellWillLeave(top.Popup);
            PopupEvent.TellDidLeave(top.Popup);
        }
        foreach (var item in dropped) Hide(item.Popup);
        if (running?.Item is { NextPopupItem: { } follower } closing)
        {
            dropped.Add(follower);
            closing.NextPopupItem = null;
        }
        foreach (var item in dropped)
            for (var next = item; next != null; next = next.NextPopupItem) next.CallCloseCallback(null);
    }

    static async Task CloseInternalAsync(PopupItem item, object? result, bool destroy, bool isAnimated = true)
    {
        Debugger.Verbose("PopupManager.CloseInternalAsync START");
        using (new Change(item))
        {
            popupStack.Remove(item);
            PopupEvent.TellWillLeave(item.Popup);
            if (isAnimated) await Animate(item.Popup, isEntry: false);
            Debugger.Verbose("PopupManager.CloseAfter START");
            PopupEvent.TellDidLeave(item.Popup);
            Hide(item.Popup, destroy);
        }
        var below = Top;
        item.CallCloseCallback(result);
        if (item.NextPopupItem is not { } next) return;
        // Popups that the callback has opened come first.
        await (IsChanging || Top != below ? QueueInternal(next) : ShowInternal(next));
    }

    /// <summary>
    /// Hides a popup, and destroys it if wanted. This happens before its callback is called, which may show the popup again.
    /// </summary>
    static void Hide(IPopupHandler popup, bool destroy = false)
    {
        EscapeButtonHandler.Instance.Remove(popup);
        popup.ResetSortingOrder();
        popup.Hide();
        Button.MarkAllAsNew();
        if (Top == null) state.Value.LastAllClosedTime = Clock.SinceStart;
        if (destroy && MemoryPolicy.DestroyPopup(popup.GetName())) Remove(popup.GetName());
    }
}
