namespace Zephra;

/// <summary>Shows the medal of the player's streak and its gifts, all of which would be lost by giving up.</summary>
public sealed class MedalRushInfoView : BaseInfoView
{
    readonly MedalGifts gifts;

    public MedalRushInfoView() => gifts = new(Owner, 0, 2, Width, 100);

    public override string Question => "You will lose your medal!\nAre you sure you want to give up?";

    public override void SetInfo()
    {
        gifts.Show(MedalRushManager.MedalRushCount, isLit: true);
        gifts.Centre();
    }

    public override InfoViewOrder GetOrder() => InfoViewOrder.First;
    public override int GetPriority() => 2;
    public override bool CanActive() => GameMode.Current.CostsMedals;
}
