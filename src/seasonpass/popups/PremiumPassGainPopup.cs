namespace Zephra;

/// <summary>Celebrates that the player has got a season's pass.</summary>
public sealed class PremiumPassGainPopup : PremiumPassLightPopup
{
    /// <summary>How long the ticket takes to arrive. Until then, Escape can close the popup, but a tap can't.</summary>
    const float ArrivalSeconds = 0.7f;

    readonly Label descText;
    readonly SceneObject ticket;

    public PremiumPassGainPopup() : base(460)
    {
        ticket = Body.Picture("img_premiumpass_l", 104, 298, 432, 324).Owner;
        descText = Body.Text("", 40, 690, 560, 130, 40, Tone.Ink);
    }

    public static Task Open(SeasonInfo season) => Open<PremiumPassGainPopup>(season);

    protected override string EnterSound => "ballreward";

    /// <summary>Shows the given season or, without a parameter, the player's current one.</summary>
    protected override void Fill(object? param)
    {
        descText.Say(new("You have activated the\n<color=#FFCC30>{0}!</color>",
            new Phrase(PremiumPassTheme.Of(PremiumPassManager.SeasonIn(param)).TitleText)));
        Reveal().Forget();
    }

    async Task Reveal()
    {
        Celebration.Show(true);
        ticket.Scale = new(0.3f);
        AllowTap(false);
        await ticket.ScaleTo(1, ArrivalSeconds).Ease(Ease.OutBack).Done(Leaving);
        AllowTap(true);
    }
}
