namespace Zephra;

/// The rewards of the extreme level that is played.
public sealed class ExtremeInfoView : BaseInfoView
{
    static readonly (string Picture, int Count)[] rewards = [("reward_gems", 50), ("reward_hammer", 1), ("reward_thunder", 1)];

    public ExtremeInfoView()
    {
        for (int i = 0; i < rewards.Length; i++)
        {
            var tile = Owner.Panel("ui_well", 50 + 118 * i, 10, 100, 100);
            tile.Picture(rewards[i].Picture, 14, 4, 72, 72);
            tile.Text("", 8, 66, 84, 32, 22).Text = $"x{rewards[i].Count}";
        }
    }

    public override void SetInfo() { }
    public override InfoViewOrder GetOrder() => InfoViewOrder.First;
    public override int GetPriority() => 1;
    public override bool CanActive() => GameMode.Current is ExtremeMode;
}
