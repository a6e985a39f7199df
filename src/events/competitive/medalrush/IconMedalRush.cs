namespace Zephra;

/// <summary>The player's streak, and for how long it still counts.</summary>
public sealed class IconMedalRush() : BaseIcon("image_medal_bronze")
{
    public override bool CanActive() => MedalRushManager.CanPlayEvent();
    public override Task OnClick() => MedalRushPopup.Open();

    protected override string Picture => MedalRushManager.MedalPicture;
    protected override string Caption => Countdown(MedalRushManager.GetRemainTime());
}
