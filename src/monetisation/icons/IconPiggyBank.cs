namespace Zephra;

/// The bank and what it holds; in turn with that, how long a golden one stays golden.
public sealed class IconPiggyBank() : BaseIcon("icon_piggybank_basic")
{
    const double TurnSeconds = 3;

    public override bool CanActive() => PiggyBankManager.CanShow;
    public override Task OnClick() => PiggyBankPopup.Open();

    protected override string Picture => PiggyBankManager.IsGoldenPiggy
        ? $"icon_premiumpiggy_{(PiggyBankManager.IsFull ? 3 : PiggyBankManager.CanBuy ? 2 : 1)}"
        : $"icon_piggybank_{(PiggyBankManager.CanBuy ? "smile" : "basic")}";

    protected override string Caption => PiggyBankManager.IsGoldenPiggy && Clock.Game % (2 * TurnSeconds) >= TurnSeconds
        ? Countdown(PremiumPassManager.GetTimeRemaining())
        : PiggyBankManager.IsFull ? $"{new Phrase("FULL")}" : $"{PiggyBankManager.GetCoin()}";
}
