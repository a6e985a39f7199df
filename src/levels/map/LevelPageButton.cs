namespace Zephra;

/// <summary>The way to the map, with a badge until the player has been there.</summary>
public sealed class LevelPageButton() : BaseIcon("icon_map")
{
    public override bool CanActive() => true;

    public override Task OnClick()
    {
        AlarmBadgeManager.SetVisitedPage(AlarmPage.LEVEL, true);
        PageManager.Change(nameof(LevelPage));
        return Task.CompletedTask;
    }

    protected override string Caption => LocalizationHelper.Manager.GetString("Levels");
    protected override int News => AlarmBadgeManager.HasVisitedPage(AlarmPage.LEVEL) ? 0 : 1;
}
