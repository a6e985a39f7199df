/*
 * Draws one reward of a step and answers taps on it. A step row owns two of these, one per side,
 * and calls Show on both whenever the row is reused or its state changes, so Show has to set each
 * part again for the new reward. Taps work on the reward that Show kept last: they buy, claim or
 * explain through the track, and the picture changes only with the next Show.
 */
namespace Zephra;

/// <summary>The free or premium reward of a step, with its lock, its check mark or the button to claim it.</summary>
public sealed class PremiumPassProgressFrame : Component
{
    /// <summary>
    /// The places and sizes of a reward and its number, in canvas units. When the claim button is shown, the reward and the number move up
    /// by their "lift".
    /// </summary>
    const float ItemTop = 21, Lift = 12, ItemSize = 90, CountTop = 101, CountLift = 34, ChestTop = 14, ChestSize = 115;

    readonly PremiumPassTrack track;
    readonly Picture frame, itemImage, bottomImage, topImage;
    readonly SceneObject content, ticket, lockMark, check, claim;
    readonly Label itemText, ticketText;
    SeasonStepRewardInfo reward = null!;

    public PremiumPassProgressFrame(PremiumPassTrack track, SceneObject on, float x, float y)
    {
        this.track = track;
        var board = on.PictureButton("frame", "board_free", x, y, 208, 158, _ => OnClickFrame()).Owner;
        frame = board.Get<Picture>()!;
        // The reward's pictures and texts sit in their own object so that the fade of a claimed
        // reward leaves the lock, the check mark and the button at full strength.
        content = board.Put(new("prize") { new Fade() }, 0, 0, 208, 158);
        itemImage = content.Picture("reward_gems", 59, ItemTop, ItemSize, ItemSize);
        bottomImage = content.Picture("chest_bottom_free", 46, ChestTop, ChestSize, ChestSize);
        topImage = content.Picture("chest_top_free", 46, ChestTop, ChestSize, ChestSize);
        itemText = content.Text("", 118, CountTop, 80, 38, 27, Tone.Ink, align: 0.6f);
        ticket = content.Picture("icon_premiumpass", 49, 7, 110, 110).Owner;
        ticketText = ticket.Text("Premium prizes", -40, 98, 190, 34, 19);
        ticketText.Color = Tone.Violet.Shade;
        claim = board.Button("btnClaim", "CLAIM", 30, 106, 148, 60, 24, Tone.Leaf, _ => GetReward()).Owner;
        lockMark = board.Picture("ui_lock", 167, -9, 51, 51).Owner;
        check = board.Picture("ui_ok", 166, -10, 53, 53).Owner;
        // Only from here on is the board this component's Owner, which Show switches on and off.
        board.Add(this);
    }

    /// <summary>
    /// Shows a reward. `isOpen` is false until the opening of its step was animated: there's no button to claim it before.
    /// </summary>
    public void Show(SeasonStepRewardInfo reward, PremiumPassTheme theme, bool isOpen)
    {
        this.reward = reward;
        Owner.Active = !reward.IsEmpty;
        // An empty side, such as the free one of step 2, is hidden as a whole, so its parts can
        // keep their old state.
        if (reward.IsEmpty) return;
        bool isPremium = reward.RewardType == RewardType.PREMIUM, isFirst = isPremium && reward.ParentStepInfo.StepIndex == 0;
        frame.Name = isPremium ? "board_premiumpass" : theme.FreeFrame;
        lockMark.Active = isPremium && !reward.ParentStepInfo.ParentSeasonInfo.IsPremium;
        check.Active = !lockMark.Active && reward.IsClaimed;
        claim.Active = isOpen && reward.CanBeClaimed();
        content.Get<Fade>()!.Alpha = check.Active ? 0.5f : 1;

        // Exactly one of three looks applies. The premium side of step 0 shows the ticket whatever
        // its reward is, two or more rewards become a chest, and a single one shows its picture
        // and count.
        bool isChest = !isFirst && reward.RewardDatas.Count > 1, isItem = !isFirst && !isChest;
        ticket.Active = isFirst;
        ticketText.Owner.Active = !claim.Active; // there's no room for both
        bottomImage.Owner.Active = topImage.Owner.Active = isChest;
        itemImage.Owner.Active = itemText.Owner.Active = isItem;
        // The button starts at 106. The count, 38 high, moves from 101 to 67 and so ends at 105,
        // just above it. Without a button the lift is 0, which puts the parts of a reused row back
        // in place.
        float lift = claim.Active ? Lift : 0;
        if (isChest)
        {
            (bottomImage.Name, topImage.Name) = (theme.GetChest(reward, "bottom"), theme.GetChest(reward, "top"));
            foreach (var part in (Picture[])[bottomImage, topImage]) content.Put(part.Owner, 46, ChestTop - lift, ChestSize, ChestSize);
        }
        else if (isItem)
        {
            itemImage.Name = reward.RewardDatas[0].SmallPicture;
            itemText.Text = $"{reward.RewardDatas[0].count}";
            content.Put(itemImage.Owner, 59, ItemTop - lift, ItemSize, ItemSize);
            content.Put(itemText.Owner, 118, CountTop - (claim.Active ? CountLift : 0), 80, 38);
        }
    }

    void OnClickFrame()
    {
        var step = reward.ParentStepInfo;
        // No lock step means that all steps are open. If step 6 is the locked one, steps 0 to 5
        // are open. This only chooses the wording of the last branch.
        bool isOpen = step.ParentSeasonInfo.CurrentLockStep is not { } locked || step.StepIndex < locked.StepIndex;
        bool isToBuy = reward.RewardType == RewardType.PREMIUM && !step.ParentSeasonInfo.IsPremium;
        // Each branch relies on those before it. Several rewards are listed in a bubble even if
        // the pass is missing, so the last two texts are only for single rewards: one for missing
        // badges, the other for the missing pass.
        if (isToBuy && step.StepIndex == 0) track.Buy();
        else if (reward.CanBeClaimed()) GetReward();
        else if (reward.IsClaimed) Explain("This reward has already\nbeen collected!");
        else if (reward.RewardDatas.Count > 1) track.ShowBubble(step, reward.RewardType, reward.RewardDatas);
        else if (!isToBuy) Explain("Collect more badges to unlock\nthis stage and get rewards!");
        else Explain(new(isOpen
            ? "Activate the {0}\nto get this reward!"
            : "Unlock this stage and\nactivate the {0}\nto get this reward!",
                new Phrase(PremiumPassTheme.Of(step.ParentSeasonInfo).PassName)));
    }

    /// <summary>
    /// The reward type makes the bubble point at this side of the row instead of its middle.
    /// </summary>
    void Explain(Phrase text) => track.ShowBubble(reward.ParentStepInfo, reward.RewardType, text);

    void GetReward() => track.Claim(reward);
}
