namespace Zephra;

/// <summary>A tab of the lobby. Its button can have a red dot until the player has opened the tab.</summary>
public abstract class BaseTab : Tab
{
    protected BaseTab() => new SceneObject(GetType().Name).Add(this);

    public SceneObject? goAlarm { get; set; }

    /// <summary>The background of the tab.</summary>
    public virtual Sky Sky => Sky.Map;

    protected virtual AlarmPage AlarmPage => AlarmPage.NONE;
    protected virtual bool CanShowAlarm => true;

    public override void Initialize(TabSwiper parentTabSwiper)
    {
        SetAlarm();
        base.Initialize(parentTabSwiper);
    }

    public override Task<bool> OnDidLoad()
    {
        if (AlarmPage != AlarmPage.NONE && CanShowAlarm) AlarmBadgeManager.SetVisitedPage(AlarmPage, true);
        SetAlarm();
        return base.OnDidLoad();
    }

    void SetAlarm() => goAlarm?.Active = AlarmPage != AlarmPage.NONE && CanShowAlarm && !AlarmBadgeManager.HasVisitedPage(AlarmPage);
}
