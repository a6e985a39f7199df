namespace Zephra;

/// <summary>A season's pass is the player's.</summary>
public sealed class PremiumPassGainPopup : PremiumPassLightPopup
{
    /// <summary>Seconds until a tap goes on; the back key always does.</summary>
    const float Pause = 0.7f;

    readonly Label descText;
    readonly SceneObject ticket;

    public PremiumPassGainPopup() : base(460)
    {
        ticket = Body.Picture("img_premiumpass_l", 104, 298, 432, 324).Owner;
        descText = Body.Text("", 40, 690, 560, 130, 40, Tone.Ink);
    }

    public static Task Open(SeasonInfo season) => Open<PremiumPassGainPopup>(season);

    protected override string EnterSound => "ballreward";

    /// <summary>Without a season it's the one that is on.</summary>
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
        LetGo(false);
        await ticket.ScaleTo(1, Pause).Ease(Ease.OutBack).Done(Leaving);
        LetGo(true);
    }
}
