using System.Numerics;

namespace Zephra;

/// <summary>
/// Shows one of several tabs that lie side by side on the strip `tabParent`. The player changes tabs by dragging sideways, or with the
/// buttons in `tabButtonParent`. Only tabs that are active at the first set-up take part. A tab fades out while it moves away, because a
/// wide window would still show it beside the current one.
/// </summary>
public abstract class TabSwiper(SceneObject tabParent, SceneObject? tabButtonParent = null) : Component, IDraggable, ILateFrame
{
    static readonly List<TabSwiper> swipers = [];

    readonly List<TabInfo> tabInfos = [];
    Tween? travel;
    int lastMove;

    /// <summary>The last tab whose <see cref="Tab.OnDidLoad"/> was called.</summary>
    TabInfo? arrived;

    /// <summary>The position of the strip at the beginning of the drag.</summary>
    float grabbedAt;

    /// <summary>The share of a tab's width that a drag must cover to change the tab.</summary>
    public float PercentThreshold { get; init; } = 0.2f;

    /// <summary>The duration of a move in seconds.</summary>
    public float Easing { get; init; } = 0.2f;

    public abstract TabSwiperType TabSwiperType { get; }

    /// <summary>The current tab. It changes at the beginning of a move. Null before the first move.</summary>
    public TabInfo? CurrentTabInfo { get; private set; }
    public Tab? CurrentTab => CurrentTabInfo?.Tab;

    public bool IsInit { get; private set; }
    public int ActiveTabCount => tabInfos.Count;
    public Vector2 TabSize => tabParent.Parent!.Size;

    /// <summary>Raised when the strip has arrived at a tab.</summary>
    public event Action<TabInfo>? OnDidGoToTab;

    /// <summary>Returns the swiper of this type, or null. If there are several, the one that was set up first.</summary>
    public static TabSwiper? GetTabSwiper(TabSwiperType type) => swipers.Find(swiper => swiper.TabSwiperType == type);

    /// <summary>Returns the button of a tab, or null if there's no such tab, or if it has no button.</summary>
    public TabButton? ButtonOf(TabType type) => tabInfos.Find(info => info.Tab.TabType == type)?.Button;

    // ---- Set-up ----

    public void Initialize()
    {
        if (!IsInit) CollectTabs();
        IsInit = true;
        Leave();
        tabParent.Pivot = default;
        tabParent.Anchors = Anchors.At(0, 0);
        tabParent.Size = TabSize with { X = TabSize.X * ActiveTabCount };
        foreach (var info in tabInfos)
        {
            var page = info.Tab.Owner;
            page.Pivot = default;
            page.Anchors = Anchors.At(0, 0);
            page.Offset = new(PlaceOf(info), 0);
            page.Size = TabSize;
            info.Tab.Initialize(this);
            info.Button?.Initialize(info.Index, this);
        }
    }

    public void Initialize(TabType defaultTabType)
    {
        Initialize();
        GoToTab(defaultTabType, false).Forget();
    }

    void CollectTabs()
    {
        var buttons = tabButtonParent?.Children.Select(child => child.Get<TabButton>()).OfType<TabButton>().ToDictionary(b => b.TabType);
        tabInfos.Clear(); // the last set-up may have failed at a tab without a button
        foreach (var page in tabParent.Children)
            if (page.Active && page.Get<Tab>() is { } tab) tabInfos.Add(new(tabInfos.Count, tab, buttons?[tab.TabType]));
        swipers.Add(this);
    }

    public void UnInitialize()
    {
        Leave();
        foreach (var info in tabInfos) info.Tab.UnInitialize();
    }

    void Leave()
    {
        EndTravel();
        UnloadAllBut(null);
        CurrentTabInfo = arrived = null;
    }

    public void Refresh()
    {
        foreach (var info in tabInfos) info.Tab.Refresh();
    }

    protected override void OnCreated()
    {
        if (Owner.Get<Drawable>() == null) Owner.Add(new TouchArea()); // lets the player drag the gaps, too
    }

    protected override void OnDestroyed() => swipers.Remove(this);

    public void OnLateFrame()
    {
        foreach (var info in tabInfos)
            if (info.IsVisible)
                FadeEffect.FadeOf(info.Tab.Owner).Alpha = Math.Max(0, 1 - Math.Abs(tabParent.Offset.X + PlaceOf(info)) / TabSize.X);
    }

    // ---- Moves ----

    /// <summary>Moves to the tab of this type. If there's none, an error is logged, and the current tab stays.</summary>
    public Task<bool> GoToTab(TabType type, bool playAnim)
    {
        if (tabInfos.Find(info => info.Tab.TabType == type) is { } target) return GoToTab(target.Index, playAnim);
        Debugger.Error($"Tab of type {type.Name} does not exist");
        return Task.FromResult(true);
    }

    /// <summary>
    /// Moves to a tab. Returns false if another move has begun before this one was over, or if the tab's OnDidLoad returns false.
    /// </summary>
    public async Task<bool> GoToTab(int targetIndex, bool playAnim)
    {
        if (GetTabInfo(Math.Max(0, targetIndex)) is not { } target) return true;
        EndTravel();
        int move = lastMove;
        Load(target);
        if (CurrentTabInfo is { } from)
            for (int i = Math.Min(from.Index, target.Index) + 1; i < Math.Max(from.Index, target.Index); i++) Load(tabInfos[i]);
        bool isDifferentTab = target != CurrentTabInfo;
        if (isDifferentTab)
        {
            foreach (var info in tabInfos) info.Button?.ToggleTabButton(target.Index);
            CurrentTabInfo = target;
        }

        if (playAnim)
        {
            OnAnimSwipe(isDifferentTab);
            travel = tabParent.OffsetXTo(-PlaceOf(target), Easing);
            await travel;
            if (move != lastMove || IsDestroyed) return false;
        }
        else tabParent.Offset = tabParent.Offset with { X = -PlaceOf(target) };

        UnloadAllBut(target);
        OnDidGoToTab.Call(target);
        if (arrived == target) return true;
        arrived = target;
        return await target.Tab.OnDidLoad();
    }

    /// <summary>Called when the strip begins to move, to another tab or back to the current one.</summary>
    protected virtual void OnAnimSwipe(bool isDifferentTab) { }

    /// <summary>Cancels the current move. The call of GoToTab that has begun the move then returns false.</summary>
    void EndTravel()
    {
        lastMove++;
        travel?.Kill();
    }

    static void Load(TabInfo info)
    {
        if (info.IsVisible) return;
        info.IsVisible = true;
        info.Tab.OnWillLoad();
    }

    void UnloadAllBut(TabInfo? kept)
    {
        foreach (var info in tabInfos)
        {
            if (!info.IsVisible || info == kept) continue;
            info.IsVisible = false;
            info.Tab.OnDidUnload();
        }
    }

    TabInfo? GetTabInfo(int index) => index >= 0 && index < tabInfos.Count ? tabInfos[index] : null;

    float PlaceOf(TabInfo info) => TabSize.X * info.Index;

    // ---- Drags ----

    public void OnDragStart(Touch touch)
    {
        if (CurrentTabInfo == null) return;
        EndTravel();
        grabbedAt = tabParent.Offset.X;
    }

    public void OnDrag(Touch touch)
    {
        if (CurrentTabInfo is not { } current) return;
        float way = TabsAway(touch, current);
        tabParent.Offset = tabParent.Offset with { X = -PlaceOf(current) - way * TabSize.X };
        if (GetTabInfo(current.Index + (int)(way + (way < 0 ? -1 : 1))) is { } neighbour) Load(neighbour);
    }

    public void OnDragEnd(Touch touch)
    {
        if (CurrentTabInfo is not { } current) return;
        float way = TabsAway(touch, current), far = Math.Abs(way);
        int tabs = far < PercentThreshold ? 0 : far < 1 ? 1 : (int)(far + 0.5f);
        GoToTab(current.Index + tabs * Math.Sign(way), true).Forget();
    }

    /// <summary>
    /// Returns the distance that the strip was dragged from the current tab, in tabs; positive towards the tabs on the right. The strip
    /// can't be dragged beyond the outer tabs.
    /// </summary>
    float TabsAway(Touch touch, TabInfo current)
    {
        var frame = tabParent.Parent!;
        float strip = grabbedAt + frame.FromWorld(touch.Position).X - frame.FromWorld(touch.PressedAt).X;
        return Math.Clamp(-strip / TabSize.X, 0, ActiveTabCount - 1) - current.Index;
    }
}
