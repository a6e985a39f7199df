using static Zephra.PremiumPassPopup;

namespace Zephra;

/// <summary>
/// The steps of a season, one below the other: free rewards on the left, those for players who have bought the pass on the right. The track
/// first shows the steps that the player has already seen open, so that the new ones can be seen opening.
/// </summary>
public sealed class PremiumPassTrack : Component, ITappable
{
    const float BubbleSeconds = 4, BubbleWidth = 380, BubbleHeight = 104, BubbleGap = 18;

    readonly PremiumPassPopup popup;
    readonly TableView table;
    readonly SceneObject content;
    readonly PremiumPassTicketRow ticketRow;
    readonly PremiumPassProgressBonusStep bonusView;
    readonly PremiumPassLockLine lockLine;
    readonly Stack<PremiumPassProgressStep> spare = [];
    SceneObject? bubble;
    SeasonInfo season = null!;
    PremiumPassTheme theme = PremiumPassTheme.Plain;

    /// <summary>The number of steps that are shown as open.</summary>
    int openSteps;

    /// <summary>The number of steps whose premium reward is shown as open. Only right after a purchase, it can exceed openSteps.</summary>
    int openPremium;

    public PremiumPassTrack(PremiumPassPopup popup, SceneObject on, float y, float height)
    {
        this.popup = popup;
        content = new("content");
        table = new(content);
        on.Put(new("track") { table, new Clip(), this, content }, 0, y, Canvas.Width, height);
        ticketRow = new(popup);
        bonusView = new(this);
        lockLine = new(content);
        table.OnGetTotalCellItemCount += () => season.StepInfos.Count + 1;
        table.OnGetCellItemSize += cell => new(Canvas.Width, HeightOf(cell));
        table.OnGetCellItem += GetRow;
        table.OnReleaseCellItem += Release;
    }

    /// <summary>Returns the distance from the top of the track to the top of a step, in canvas units.</summary>
    public static float TopOf(int stepIndex) => TicketLineHeight + stepIndex * NormalRewardLineHeight;

    // ---- Rows. Only those in view exist ----

    public void Show(SeasonInfo season, PremiumPassTheme theme, int openSteps)
    {
        this.season = season;
        this.theme = theme;
        this.openSteps = openPremium = openSteps;
        RemoveCurrentBubble();
        table.RefreshAll(resetPos: true);
        lockLine.Show(LockIndex);
    }

    float HeightOf(int cell)
    {
        if (cell == 0) return TicketLineHeight;
        return cell == season.StepInfos.Count ? BonusRewardLineHeight : NormalRewardLineHeight;
    }

    SceneObject FindOrBuildRow(int cell)
    {
        if (cell == 0) return ticketRow.Owner;
        if (cell == season.StepInfos.Count) return bonusView.Owner;
        return (spare.TryPop(out var step) ? step : new PremiumPassProgressStep(this)).Owner;
    }

    SceneObject GetRow(int cell)
    {
        var row = FindOrBuildRow(cell);
        content.Add(row);
        row.Active = true;
        Refresh(row, cell - 1);
        return row;
    }

    void Release(SceneObject row)
    {
        row.Active = false;
        if (row.Get<PremiumPassProgressStep>() is { } step) spare.Push(step);
    }

    void Refresh(SceneObject row, int index)
    {
        bool isOpen = index < openSteps, isPremiumOpen = index < openPremium;
        if (row == ticketRow.Owner) ticketRow.Show(theme, season.IsPremium);
        else if (row == bonusView.Owner) bonusView.Show(season.StepInfos[index], theme, isPremiumOpen);
        else row.Get<PremiumPassProgressStep>()!.Show(season.StepInfos[index], theme, isOpen, isPremiumOpen);
    }

    public void Refresh()
    {
        for (int cell = 0; cell <= season.StepInfos.Count; cell++)
            if (table.GetListItem(cell) is { } row) Refresh(row, cell - 1);
    }

    T? RowOf<T>(int stepIndex) where T : Component => table.GetListItem(stepIndex + 1)?.Get<T>();

    // ---- Movement ----

    public void SetScrollPosition(int stepIndex) => table.FocusItem(stepIndex + 1, 0.5f, 0);

    public Task AnimateScroll(int stepIndex, float seconds, CancellationToken cancel)
    {
        table.FocusItem(stepIndex + 1, 0.5f, seconds);
        return After.Seconds(seconds, cancel);
    }

    /// <summary>
    /// The index of the first locked step; null if all are open. The bonus stays locked until the player has bought the pass.
    /// </summary>
    int? LockIndex
    {
        get
        {
            if (openSteps < season.StepInfos.Count) return openSteps;
            return season.IsPremium ? null : season.LastIndex;
        }
    }

    /// <summary>Removes the lock, and lights up the backgrounds of the locked steps up to the given one.</summary>
    public async Task LightUpTo(int stepIndex, CancellationToken cancel)
    {
        _ = lockLine.Unlock();
        for (int i = Math.Min(openSteps, stepIndex); i <= stepIndex; i++)
        {
            RowOf<PremiumPassProgressStep>(i)?.LightUp();
            RowOf<PremiumPassProgressBonusStep>(i)?.LightUp();
        }
        await After.Seconds(StepBackground.OpenSeconds, cancel);
    }

    /// <summary>Shows this many steps as open, with buttons to claim their rewards.</summary>
    public void Open(int steps)
    {
        openSteps = openPremium = steps;
        lockLine.Lock(LockIndex);
        Refresh();
    }

    /// <summary>Shows that the pass is bought: the premium rewards of this many steps can be claimed.</summary>
    public void OpenPremium(int steps)
    {
        openPremium = steps;
        lockLine.Show(LockIndex);
        Refresh();
    }

    /// <summary>Lets a light flash over a step, or over all steps in view.</summary>
    public void Flash(int? stepIndex = null)
    {
        for (int i = 0; i < season.LastIndex; i++)
            if (stepIndex is null || stepIndex == i) RowOf<PremiumPassProgressStep>(i)?.Flash();
    }

    // ---- What the player does ----

    public void Buy() => popup.Buy().Forget();

    public void Claim(SeasonStepRewardInfo reward) => popup.Claim(reward).Forget();

    public void ExplainTier(SeasonStepInfo step)
    {
        if (IsBubbleOn) RemoveCurrentBubble();
        else if (step.StepIndex >= openSteps) ShowBubble(step, null, "Collect more badges to unlock this stage!");
    }

    // ---- Bubbles: one at a time, for a while or until the player taps something ----

    public bool IsBubbleOn => bubble != null;

    public void OnTap(Touch touch) => RemoveCurrentBubble();

    public void RemoveCurrentBubble()
    {
        bubble?.Destroy();
        bubble = null;
    }

    public void ShowBubble(SeasonStepInfo step, RewardType? side, Phrase text) =>
        CreateBubble(step, side).Text("", 18, 8, BubbleWidth - 36, BubbleHeight - 20, 21).Say(text);

    public void ShowBubble(SeasonStepInfo step, RewardType? side, IReadOnlyList<RewardInfo> rewards)
    {
        const float size = 62;
        var on = CreateBubble(step, side);
        float width = BubbleWidth / rewards.Count;
        for (int i = 0; i < rewards.Count; i++)
            _ = new PremiumPassRewardItemElement(on, rewards[i], (i + 0.5f) * width, BubbleHeight / 2 - 4, size, isShining: false);
    }

    /// <summary>
    /// Puts a bubble above the step, or below it where the header would cover it. It points at the free or premium reward, or at the middle
    /// for null.
    /// </summary>
    SceneObject CreateBubble(SeasonStepInfo step, RewardType? side)
    {
        RemoveCurrentBubble();
        KzSoundHelper.Play("btn");
        float height = step.IsBonus ? BonusRewardLineHeight : NormalRewardLineHeight, top = TopOf(step.StepIndex);
        float middle = side switch { RewardType.FREE => 158, RewardType.PREMIUM => 482, _ => 320 };
        float x = Math.Clamp(middle - BubbleWidth / 2, 16, Canvas.Width - 16 - BubbleWidth);
        float above = top + BubbleGap - BubbleHeight;
        bool isBelow = above - BubbleGap < content.Offset.Y;
        float y = isBelow ? top + height - BubbleGap : above;
        bubble = content.Put(new("bubble"), 0, 0, Canvas.Width, content.Height);
        bubble.Order = 2;
        var made = bubble.Bubble(x, y, BubbleWidth, BubbleHeight, middle, isBelow ? y - 1 : y + BubbleHeight + 1);
        new Sequence().Wait(BubbleSeconds).Then(RemoveCurrentBubble).On(bubble);
        return made;
    }
}
