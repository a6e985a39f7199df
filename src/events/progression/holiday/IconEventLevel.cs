/*
 * Shows an icon while an event is activated, with the time left as its caption, and answers a tap
 * with EventManager's invitation.
 */
namespace Zephra;

/// <summary>Leads to the holiday that runs now.</summary>
public sealed class IconEventLevel() : BaseIcon("icon_event_christmas")
{
    public override bool CanActive() => EventManager.IsActivated();
    public override Task OnClick() => EventManager.Invite();

    protected override string? Picture => EventManager.GetEventButtonIconName(EVENT_TYPE.NONE);
    protected override string Caption => Countdown(EventManager.GetRemainDate());
}
