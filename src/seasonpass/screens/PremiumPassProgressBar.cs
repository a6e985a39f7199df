namespace Zephra;

/// <summary>The badges collected for the player's next step, as a bar with the step's number at its end.</summary>
public sealed class PremiumPassProgressBar : Component
{
    /// <summary>The pause between two steps when the bar fills.</summary>
    const float StepPauseSeconds = 0.1f;

    const string FinishText = "COMPLETED";

    readonly Bar bar;
    readonly Gauge gauge;
    readonly Picture tier;
    readonly Label tierText;
    readonly Particles sparks;

    public PremiumPassProgressBar(SceneObject on, float x, float y, float width, float height)
    {
        on.Put(new(nameof(PremiumPassProgressBar)) { this }, x, y, width, height);
        bar = Owner.Bar(0, 0, width, height);
        gauge = Owner.Add(new Gauge(bar));
        float badge = height * 1.6f, left = width - badge / 2 - 2;
        tier = Owner.Picture("img_tier_locked", left, (height - badge * 1.05f) / 2, badge, badge * 1.05f);
        tierText = Owner.Text("", left, (height - badge) / 2 - 3, badge, badge, badge * 0.4f, Tone.Mute);
        sparks = Owner.Put(new("sparks"), left, (height - badge) / 2, badge, badge).Add(new Particles("fx_spark")
        {
            PlaysWhenShown = false, Burst = 12, Life = (0.4f, 0.8f), Speed = (80, 220), Drag = 2, Scale = (0.6f, 1.2f),
        });
    }

    /// <summary>Shows the progress for the given number of badges.</summary>
    public void UpdateProgressInstantly(SeasonInfo season, int badges)
    {
        var step = GetStepToProgress(season, badges);
        ShowStep(step, isCompleted: badges >= season.GetTotalGoalSum());
        UpdateProgressText(step, badges);
        bar.Rate = (float)step.GetStepLocalCount(badges) / step.Goal;
        if (badges >= season.GetTotalGoalSum()) bar.Label.Say(FinishText);
    }

    /// <summary>Shows the step as completed, as it would be after clearing the current level.</summary>
    public void ShowFull(SeasonStepInfo step)
    {
        ShowStep(step, isCompleted: false);
        UpdateProgressText(step, step.GoalSum);
        bar.Rate = 1;
    }

    /// <summary>Fills the bar step by step, from one number of badges to another.</summary>
    public async Task UpdateProgressAsync(SeasonInfo season, int from, int badges, CancellationToken cancel = default)
    {
        for (var step = GetStepToProgress(season, from); ; step = season.StepInfos[step.StepIndex + 1])
        {
            ShowStep(step, isCompleted: false);
            await gauge.UpdateGauge((float)step.GetStepLocalCount(badges) / step.Goal)!.Done(cancel);
            UpdateProgressText(step, badges);
            if (badges < step.GoalSum) return;
            PlayTierEffect();
            await After.Seconds(StepPauseSeconds, cancel);
            if (badges >= season.GetTotalGoalSum() && step.StepIndex + 1 == season.LastIndex)
            {
                UpdateProgressInstantly(season, badges);
                return;
            }
            bar.Rate = 0;
            UpdateProgressText(season.StepInfos[step.StepIndex + 1], badges);
        }
    }

    /// <summary>
    /// Returns the step that the next badge counts for. If all steps are open, it's the last one before the bonus, which takes no badges.
    /// </summary>
    public static SeasonStepInfo GetStepToProgress(SeasonInfo season, int badges) =>
        season.StepInfos.First(step => badges < step.GoalSum || step.StepIndex + 1 == season.LastIndex);

    void ShowStep(SeasonStepInfo step, bool isCompleted)
    {
        UpdateTierImage(isCompleted);
        UpdateTierText(step);
    }

    public void UpdateTierText(SeasonStepInfo step) => tierText.Text = $"{step.StepIndex}";

    public void UpdateTierImage(bool isAllClear)
    {
        tier.Name = isAllClear ? "img_tier" : "img_tier_locked";
        tierText.Style = tierText.Style with { Outline = (isAllClear ? Tone.Gold : Tone.Mute).Deep };
    }

    /// <summary>Celebrates a completed step.</summary>
    public void PlayTierEffect()
    {
        KzSoundHelper.Play("itemball");
        sparks.Play();
    }

    public void UpdateProgressText(SeasonStepInfo step, int badges) => bar.Label.Text = $"{step.GetStepLocalCount(badges)}/{step.Goal}";
}
