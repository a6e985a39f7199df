namespace QarthModule.Lumio;

/// <summary>The base of all popups. Its object is hidden until the manager shows it.</summary>
public abstract class PopupHandler : Component, IPopupHandler
{
    readonly record struct SortingObject(Canvas Canvas, int InitialValue);

    /// <summary>As they are when they're first needed; what comes later sorts itself.</summary>
    List<SortingObject> SortingObjects =>
        field ??= [.. Owner.All<Canvas>(withInactive: true).Select(canvas => new SortingObject(canvas, canvas.Order))];

    public bool IsPlayingAnimation { get; set; }

    /// <summary>The page can be seen behind it, and not just the sky: the player thinks of what is on it.</summary>
    public virtual bool KeepsView => false;

    protected IPopupAnimation? Animation => Get<IPopupAnimation>();

    public virtual void OnWillEnter(object? param) { }
    public virtual void OnDidEnter(object? param) { }
    public virtual void OnWillLeave() { }
    public virtual void OnDidLeave() { }
    public virtual void OnEscape() { }

    public virtual void Show() => Owner.Active = true;
    public virtual void Hide() => Owner.Active = false;
    public virtual bool IsActivePopup() => Enabled && Owner.IsLive;

    public string GetName() => Owner.Name;
    public IPopupAnimation? GetAnimation() => Animation;

    public int GetSortingOrder()
    {
        int highest = 0;
        foreach (var (canvas, _) in SortingObjects) highest = Math.Max(highest, canvas.Order);
        return highest;
    }

    public void AddSortingOrder(int order)
    {
        foreach (var (canvas, initialValue) in SortingObjects) canvas.Order = initialValue + order;
    }

    public void ResetSortingOrder() => AddSortingOrder(0);
}
