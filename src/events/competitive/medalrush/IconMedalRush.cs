namespace Zephra;

/// <summary>Shows the player's medal, and how long his streak still counts.</summary>
public sealed class IconMedalRush() : BaseIcon("image_medal_bronze")
{
    public override bool CanActive() => MedalRushManager.CanPlayEvent();
    public override Task OnClick() => MedalRushPopup.Open();

    protected override string Picture => MedalRushManager.MedalPicture;
    protected override string Caption => Countdown(MedalRushManager.GetRemainTime());
}
