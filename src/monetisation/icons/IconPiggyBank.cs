namespace Zephra;

/// <summary>
/// Leads to the piggy bank. Shows the number of its rubies. A full bank shines, and shows FULL instead of the number. For a golden bank,
/// this text alternates with the time until the season ends.
/// </summary>
public sealed class IconPiggyBank : BaseIcon
{
    const double TurnSeconds = 3;
    const float ShineSpeed = -30;

    readonly SceneObject goOverRubies, goShine;

    public IconPiggyBank() : base("icon_piggybank_basic")
    {
        goShine = Owner.Picture("fx_rays", -9, -9, 140, 140).Owner;
        goShine.Add(new ShineRotate(ShineSpeed));
        goShine.SiblingIndex = 0;
        goOverRubies = Owner.Picture("img_piggybank_over", 31, -3, 60, 45).Owner;
    }

    public override bool CanActive() => PiggyBankManager.CanShow;
    public override Task OnClick() => PiggyBankPopup.Open();

    protected override string Picture => PiggyBankManager.IsGoldenPiggy
        ? $"icon_premiumpiggy_{(int)PiggyBankManager.GetState() + 1}"
        : $"icon_piggybank_{(PiggyBankManager.CanBuy ? "smile" : "basic")}";

    protected override string Caption => PiggyBankManager.IsGoldenPiggy && Clock.Game % (2 * TurnSeconds) >= TurnSeconds
        ? Countdown(PremiumPassManager.GetTimeRemaining())
        : PiggyBankManager.IsFull ? $"{new Phrase("FULL")}" : $"{PiggyBankManager.GetCoin()}";

    public override void Refresh()
    {
        base.Refresh();
        goShine.Active = PiggyBankManager.IsFull;
        goOverRubies.Active = PiggyBankManager.IsFull && !PiggyBankManager.IsGoldenPiggy; // the golden bank's picture has rubies already
    }
}
