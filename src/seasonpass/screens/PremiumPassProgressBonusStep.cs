/*
 * Builds and refreshes the row of the bonus step, which has a premium reward but no free one. The
 * track creates one instance and calls Show when the row comes into view or the state changes.
 * Show keeps the step, which LightUp and the tap handlers read later, so it has to run before
 * them. Buying, claiming and bubbles are handed back to the track.
 */
namespace Zephra;

/// <summary>The end of the track: a large chest for players who have bought the pass and opened all steps.</summary>
public sealed class PremiumPassProgressBonusStep : Component
{
    const float ChestSize = 260;

    readonly PremiumPassTrack track;
    readonly StepBackground background = new();
    readonly Picture bottomImage, topImage;
    readonly Label descText;
    readonly SceneObject lockMark, check, claim;
    SeasonStepInfo step = null!;

    public PremiumPassProgressBonusStep(PremiumPassTrack track)
    {
        this.track = track;
        new SceneObject(nameof(PremiumPassProgressBonusStep), Canvas.Width, PremiumPassPopup.BonusRewardLineHeight) { background, this };
        var board = Owner.PictureButton("bonus", "board_premiumpass", 34, 18, 572, 300, _ => OnClickFrame()).Owner;
        board.Picture("fx_glow", 252, -36, 360, 360);
        bottomImage = board.Picture("chest_bottom_bonus", 302, 14, ChestSize, ChestSize);
        topImage = board.Picture("chest_top_bonus", 302, 14, ChestSize, ChestSize);
        descText = board.Text("", 24, 100, 272, 80, 20);
        descText.Color = Tone.Violet.Deep;
        claim = board.Button("btnClaim", "CLAIM", 338, 226, 188, 68, 27, Tone.Leaf, _ => track.Claim(step.Premium)).Owner;
        lockMark = board.Picture("ui_lock", 526, -9, 56, 56).Owner;
        check = board.Picture("ui_ok", 525, -10, 58, 58).Owner;
    }

    public void Show(SeasonStepInfo step, PremiumPassTheme theme, bool isOpen)
    {
        this.step = step;
        bool isPremium = step.ParentSeasonInfo.IsPremium;
        // Being open isn't enough: without the pass, the row keeps its locked colors even when all
        // steps before it are open. LightUp follows the same rule.
        background.Show(theme, PremiumPassTrack.TopOf(step.StepIndex), isOpen && isPremium);
        bottomImage.Name = theme.GetChest(step.Premium, "bottom");
        topImage.Name = theme.GetChest(step.Premium, step.Premium.IsClaimed ? "top_open" : "top");
        // The 25 is fixed in the text. It fits lists of 27 steps, where index 26 is the bonus, and
        // has to change with their length.
        descText.Say(new("<color=#B4480A>{0}</color> gives you\naccess to the bonus reward\nafter stage 25!",
            new Phrase(theme.PassNameAtStart)));
        lockMark.Active = !isPremium;
        check.Active = isPremium && step.Premium.IsClaimed;
        claim.Active = isOpen && step.Premium.CanBeClaimed();
    }

    public void LightUp()
    {
        if (step.ParentSeasonInfo.IsPremium) background.LightUp();
    }

    void OnClickFrame()
    {
        // The order decides: a claimable reward is claimed even while a bubble is on, and
        // otherwise a tap on the chest closes an open bubble before it shows a new one.
        if (!step.ParentSeasonInfo.IsPremium) track.Buy();
        else if (step.Premium.CanBeClaimed()) track.Claim(step.Premium);
        else if (track.IsBubbleOn) track.RemoveCurrentBubble();
        else if (step.Premium.IsClaimed) track.ShowBubble(step, null, "This reward has already\nbeen collected!");
        else track.ShowBubble(step, null, step.Premium.RewardDatas);
    }
}
