/*
 * Captions the icon with a countdown to the end of the player's weekend, and changes to the
 * adventure page on a click.
 */
namespace Zephra;

/// <summary>Leads to the weekend adventure.</summary>
public sealed class IconAdventureEvent() : BaseIcon("icon_adventure")
{
    public override bool CanActive() => CustomAdventureManager.IsShow();

    public override Task OnClick()
    {
        PageManager.Change(nameof(AdventureEventPage));
        return Task.CompletedTask;
    }

    protected override string Caption => Countdown(CustomAdventureManager.GetRemainTime());
}
