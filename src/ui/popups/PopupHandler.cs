namespace QarthModule.Lumio;

/// <summary>The base of all popups. The popup's object is hidden until the manager shows it.</summary>
public abstract class PopupHandler : Component, IPopupHandler
{
    readonly record struct SortingObject(Canvas Canvas, int InitialValue);

    /// <summary>
    /// The canvases that the popup has when this list is first read, with their original sorting orders. A canvas that is added later must
    /// set its own order.
    /// </summary>
    List<SortingObject> SortingObjects =>
        field ??= [.. Owner.All<Canvas>(withInactive: true).Select(canvas => new SortingObject(canvas, canvas.Order))];

    public bool IsPlayingAnimation { get; set; }

    /// <summary>Whether the page stays visible behind the popup, instead of only the sky: for popups about something on the page.</summary>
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
