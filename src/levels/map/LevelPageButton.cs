namespace Zephra;

/// <summary>Leads to the level map. Has a red dot until the player has opened the map.</summary>
public sealed class LevelPageButton() : BaseIcon("icon_map")
{
    public override bool CanActive() => true;

    public override Task OnClick()
    {
        AlarmBadgeManager.SetVisitedPage(AlarmPage.LEVEL, true);
        PageManager.Change(nameof(LevelPage));
        return Task.CompletedTask;
    }

    protected override string Caption => $"{new Phrase("Levels")}";
    protected override int News => AlarmBadgeManager.HasVisitedPage(AlarmPage.LEVEL) ? 0 : 1;
}
