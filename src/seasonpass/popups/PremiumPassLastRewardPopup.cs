/*
 * Shows the unclaimed rewards of a finished season as totals and hands them out on a press of the
 * button. Fill chooses the season and lays out its prizes, and OnClickClaim later claims from that
 * same season. Neither the background nor Escape closes the popup, so the claim button is the way
 * out.
 */
namespace Zephra;

/// <summary>Gives the player the rewards earned in a season that is over. The popup can be closed only by claiming them.</summary>
public sealed class PremiumPassLastRewardPopup : BasePopupHandler
{
    const float Top = 366;

    readonly Label titleText;
    readonly Picture presentImage;
    readonly SceneObject prizes;
    /// <summary>
    /// Set by Fill, which must run before the button is pressed.
    /// </summary>
    SeasonInfo season = null!;

    public PremiumPassLastRewardPopup()
    {
        var body = Look.Popup(this);
        Celebration.Rays(body, 320, 270, 973);
        titleText = body.Text("", 20, 96, 600, 72, 40, Tone.Gold);
        titleText.Color = Tone.Gold.Base;
        body.Picture("ui_shadow", 0, 0, 0, 0);
        body.Panel("ui_popup", 0, 0, 0, 0);
        body.ResizeCard(Top, 540);
        presentImage = body.Picture("img_premiumpass_rewards", 125, 174, 390, 207);
        body.Text("These prizes are still yours!", 92, 400, 456, 44, 25);
        prizes = body.Put(new("prizes"), 96, 450, 448, 264);
        _ = new CoinBar(body.Counter("icon_ruby", 436, 32));
        body.MainButton("btnClaim", "CLAIM", 746, _ => Press(OnClickClaim));
    }

    public static Task Open(SeasonInfo season) => Open<PremiumPassLastRewardPopup>(season);

    protected override string EnterSound => "ballreward";

    /// <summary>Shows the given season or, without a parameter, the first one that has rewards to claim.</summary>
    protected override void Fill(object? param)
    {
        season = Needed<SeasonInfo>(param ?? PremiumPassManager.OwingSeasons.FirstOrDefault());
        var theme = PremiumPassTheme.Of(season);
        titleText.Say(new("{0} REWARDS", new Phrase(theme.TitleText)));
        presentImage.Name = theme.PresentImage;
        prizes.Clear();
        var totals = RewardInfo.Total(season.ClaimableRewards.SelectMany(reward => reward.RewardDatas));
        // Four prizes make two rows of two; other numbers go three to a row, rounded up. Five
        // prizes give (5 + 2) / 3 = 2 rows.
        int perRow = totals.Length == 4 ? 2 : 3, rows = (totals.Length + perRow - 1) / perRow;
        // Three rows of 84 with two gaps of 6 fill the area's height of 264 exactly.
        float height = rows > 2 ? 84 : 126;
        for (int i = 0; i < totals.Length; i++)
        {
            int row = i / perRow, inRow = Math.Min(perRow, totals.Length - row * perRow);
            // Centres each row on 224, half the area's width. With five prizes, the last row holds
            // two, at x = 76 and 228. A single row is also moved down by 66 to centre it
            // vertically.
            float x = 224 - inRow * 76 + 4 + i % perRow * 152;
            var well = prizes.Panel("ui_well", x, row * (height + 6) + (rows == 1 ? 66 : 0), 144, height);
            float size = height * 0.73f;
            well.Picture(totals[i].SmallPicture, 68 - size / 2, (height - size) / 2 - 4, size, size);
            well.Text("", 86, height - 44, 58, 36, rows > 2 ? 24 : 30, Tone.Ink).Text = $"{totals[i].count}";
        }
    }

    /// <summary>
    /// Deliberately empty, so that Escape doesn't close the popup.
    /// </summary>
    public override void OnEscape() { }

    void OnClickClaim()
    {
        // The claim is logged only if GetReward reports success, but the popup closes either way.
        if (PremiumPassManager.GetReward(season.ClaimableRewards))
            PremiumPassLogger.SendStageClaimLog(season,
                Math.Min(season.GetOpenSteps(SeasonCountType.CURRENT), season.LastIndex) - 1, "lastreward");
        ClosePopup();
    }
}
