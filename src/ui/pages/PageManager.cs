namespace QarthModule.Lumio;

/// <summary>Shows one page at a time, and changes between pages by name. Popups stay open during a change.</summary>
public static class PageManager
{
    sealed class State
    {
        public readonly Dictionary<string, IPageHandler> Pages = [];
        public IPageHandler? Current;
        public IPageTransition? Transition;

        /// <summary>The change of pages that is under way, or null. It's cancelled if the new page is destroyed with its scene.</summary>
        public (IPageHandler To, IPageTransition? Transition, IDisposable ScreenLock)? Change;
    }

    static readonly PerRun<State> state = new(() => new());

    static Dictionary<string, IPageHandler> pages => state.Value.Pages;
    static ref (IPageHandler To, IPageTransition? Transition, IDisposable ScreenLock)? change => ref state.Value.Change;

    /// <summary>The transition of all changes except immediate ones.</summary>
    public static IPageTransition? Transition { get => state.Value.Transition; set => state.Value.Transition = value; }

    public static bool IsChanging => change != null;
    public static IPageHandler? CurrentPage { get => state.Value.Current; private set => state.Value.Current = value; }

    /// <summary>Registers a page. Returns false, and logs an error, if the name is taken.</summary>
    public static bool Add(string pageName, IPageHandler page) => pages.Register(pageName, page);

    public static void Remove(string pageName)
    {
        if (!pages.Remove(pageName, out var page)) return;
        EscapeButtonHandler.Instance.Remove(page);
        if (page == CurrentPage) CurrentPage = null;
        if (page == change?.To) EndChange();
    }

    public static int GetPageCount() => pages.Count;

    /// <summary>Leaves the current page without hiding it or showing another one.</summary>
    public static void Clear()
    {
        if (CurrentPage is { } old)
        {
            GameSceneEvent.TellWillLeave(old);
            GameSceneEvent.TellDidLeave(old);
            EscapeButtonHandler.Instance.Remove(old);
        }
        CurrentPage = null;
        EndChange();
    }

    static void EndChange()
    {
        change?.Transition?.End();
        change?.ScreenLock.Dispose();
        change = null;
    }

    /// <summary>Changes to the page with this name, which may be the current one. Does nothing while another change is under way.</summary>
    public static void Change(string name, object? param = null) => ChangeAsync(name, param, Transition).Forget();

    public static void ChangeImmediate(string name, object? param = null) => ChangeAsync(name, param, null).Forget();

    static async Task ChangeAsync(string name, object? param, IPageTransition? transition)
    {
        if (IsChanging) return;
        if (!pages.TryGetValue(name, out var page))
        {
            Debugger.Error($"There is no page \"{name}\"");
            return;
        }
        change = (page, transition, ScreenLock.Lock());
        if (CurrentPage is { } old)
        {
            GameSceneEvent.TellWillLeave(old);
            if (transition != null) await Guard.Try(() => transition.TransitionOut(old));
            if (change?.To != page) return;
            GameSceneEvent.TellDidLeave(old);
            old.Hide();
            EscapeButtonHandler.Instance.Remove(old);
            if (transition != null) await After.Frame();
            if (change?.To != page) return;
        }
        CurrentPage = page;
        page.Show();
        Guard.Try(() => page.OnWillEnter(param));
        GameSceneEvent.PublishOnWillEnter();
        if (transition != null) await Guard.Try(() => transition.TransitionIn(page));
        else await After.FrameIfBusy();
        if (change?.To != page) return;
        EscapeButtonHandler.Instance.Insert(0, page);
        Guard.Try(() => page.OnDidEnter(param));
        GameSceneEvent.PublishOnDidEnter();
        EndChange();
    }
}
