/*
 * Draws one medal, centred across the view, and switches it to the current streak's picture in
 * SetInfo.
 */
namespace Zephra;

/// The medal of the player's streak.
public sealed class MedalRushInfoView : BaseInfoView
{
    const float Size = 116;

    readonly Picture medal;

    public MedalRushInfoView() => medal = Owner.Picture(MedalRushManager.MedalPicture, (Width - Size) / 2, 0, Size, Size);

    public override void SetInfo() => medal.Name = MedalRushManager.MedalPicture;
    public override InfoViewOrder GetOrder() => InfoViewOrder.First;
    public override int GetPriority() => 2;
    /// <summary>
    /// A streak of 0 must be excluded here, since MedalPicture still gives bronze for it.
    /// </summary>
    public override bool CanActive() => MedalRushManager.MedalRushCount > 0 && PlayPage.CanParticipateContentGameMode;
}
