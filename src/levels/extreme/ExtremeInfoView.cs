namespace Zephra;

/// <summary>The rewards of the extreme level that is played.</summary>
public sealed class ExtremeInfoView : BaseInfoView
{
    public ExtremeInfoView()
    {
        float x = 50;
        foreach (var reward in ExtremeLevelManager.ExtremeRewardInfos)
        {
            var tile = Owner.Panel("ui_well", x, 10, 100, 100);
            tile.Picture(reward.SmallPicture, 14, 4, 72, 72);
            tile.Text("", 8, 66, 84, 32, 22).Text = $"x{reward.count}";
            x += 118;
        }
    }

    public override string Question =>
        "If you quit now, you won't be able to\nretry and won't get rewards!\nAre you sure you want to give up?";

    public override void SetInfo() { }
    public override InfoViewOrder GetOrder() => InfoViewOrder.First;
    public override int GetPriority() => 1;
    public override bool CanActive() => GameMode.Current is ExtremeMode;
}
