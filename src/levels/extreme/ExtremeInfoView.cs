namespace Zephra;

/// <summary>Shows the rewards of an extreme level: on the level's card, and as a warning to a player who is about to give up.</summary>
public sealed class ExtremeInfoView : BaseInfoView
{
    readonly Picture[] extremeInfImages = new Picture[ExtremeLevelManager.ExtremeRewardInfos.Length];
    readonly Label[] extremeInfoCounts = new Label[ExtremeLevelManager.ExtremeRewardInfos.Length];

    public ExtremeInfoView()
    {
        for (int i = 0; i < extremeInfImages.Length; i++)
        {
            var tile = Owner.Panel("ui_well", 50 + 118 * i, 10, 100, 100);
            extremeInfImages[i] = tile.Picture("reward_gems", 14, 4, 72, 72);
            extremeInfoCounts[i] = tile.Text("", 8, 66, 84, 32, 22);
        }
    }

    public override string Question =>
        "If you quit now, you won't be able to\nretry and won't get rewards!\nAre you sure you want to give up?";

    public override void SetInfo() => ExtremeLevelManager.SetRewardUI(extremeInfImages, extremeInfoCounts);
    public override InfoViewOrder GetOrder() => InfoViewOrder.First;
    public override int GetPriority() => 1;
    public override bool CanActive() => GameMode.Current is ExtremeMode;
}
