namespace Zephra;

/// <summary>Leads to the medal rush. Shows the player's medal, and the time until the rush ends.</summary>
public sealed class IconMedalRush() : BaseIcon("image_medal_bronze")
{
    public override bool CanActive() => MedalRushManager.CanPlayEvent();
    public override Task OnClick() => MedalRushPopup.Open();

    protected override string Picture => MedalRushManager.MedalPicture;
    protected override string Caption => Countdown(MedalRushManager.GetRemainTime());
}
