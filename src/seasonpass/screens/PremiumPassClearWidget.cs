/*
 * Runs a small panel in three calls: Expose sets it to how things stood before the clear, Animate
 * plays the change that the state asks for, and Release hides it again. Animate relies on the
 * state and season that Expose stores, so Expose has to come first. The progress bar and the lock
 * message take turns in the same space.
 */
namespace Zephra;

/// <summary>Shows the progress on the season pass that the player has made by clearing a level. A tap opens the pass.</summary>
public sealed class PremiumPassClearWidget : Component
{
    const float UnlockSeconds = 0.5f, StarSeconds = 1;

    readonly Picture icon;
    readonly SceneObject goLock;
    readonly Label unlockTitle;
    readonly PremiumPassProgressBar progressBar;
    readonly Particles stars;
    PremiumPassClearWidgetState state;

    public PremiumPassClearWidget(SceneObject on, Action<SceneObject> tapped)
    {
        var panel = on.PictureButton(nameof(PremiumPassClearWidget), "ui_row", 0, 0, 400, 92, tapped).Owner;
        icon = panel.Picture("icon_premiumpass", 9, -2, 86, 86);
        unlockTitle = panel.Text("", 108, 10, 204, 34, 22, align: 0);
        progressBar = new(panel, 106, 46, 256, 30);
        goLock = panel.Put(new("lock"), 0, 0, 400, 92);
        goLock.Picture("ui_lock", 340, 18, 51, 51);
        goLock.Text("", 108, 42, 228, 34, 19, align: 0).Say(new("Reach Level {0} to Unlock", Opening.SeasonPass.Level));
        // The sparks wait for Play in Animate, and none outlives StarSeconds, the time that
        // Animate then waits.
        stars = panel.Put(new("stars"), 100, 20, 200, 50).Add(new Particles("fx_spark")
        {
            PlaysWhenShown = false, Burst = 24, Life = (0.6f, StarSeconds), Speed = (100, 320), Drag = 1.5f, Scale = (0.8f, 1.6f),
        });
        panel.Active = false;
        panel.Add(this);
    }

    /// <summary>The season that the clear has brought badges for. It may end while the widget is still shown.</summary>
    public SeasonInfo? Season { get; private set; }

    /// <summary>Shows the progress before the clear.</summary>
    public void Expose(PremiumPassClearWidgetState state)
    {
        this.state = state;
        // UnlockEvent stays hidden here because Animate makes the panel pop up; NoOpen stays
        // hidden altogether.
        Owner.Active = state is PremiumPassClearWidgetState.Unlock or PremiumPassClearWidgetState.Lock;
        progressBar.Owner.Active = state != PremiumPassClearWidgetState.Lock;
        goLock.Active = !progressBar.Owner.Active;
        Season = PremiumPassManager.CurrentSeasonInfo;
        var theme = PremiumPassTheme.Of(Season);
        icon.Name = theme.Icon;
        unlockTitle.Say(theme.TitleText);
        if (state == PremiumPassClearWidgetState.NoOpen || Season is not { } season) return;
        // Animate fills the bar from CollectCount, so after progress the bar has to stand there
        // already.
        progressBar.UpdateProgressInstantly(season, season.HasMadeProgress ? season.CollectCount : season.PreviousCount);
    }

    public async Task Animate(CancellationToken cancel)
    {
        // Without a season, or if its steps were all complete before, the panel stays as Expose
        // left it.
        if (Season is not { } season || season.IsCompleted(SeasonCountType.PREVIOUS)) return;
        if (state == PremiumPassClearWidgetState.Unlock)
            await progressBar.UpdateProgressAsync(season, season.CollectCount, season.CurrentCount, cancel);
        else if (state == PremiumPassClearWidgetState.UnlockEvent)
        {
            // The scale drops to zero before the panel is shown, or it would flash up at full
            // size.
            Owner.Scale = default;
            Owner.Active = true;
            await Owner.ScaleTo(1, UnlockSeconds).Ease(Ease.OutBack).Done(cancel);
            stars.Play();
            await After.Seconds(StarSeconds, cancel);
        }
    }

    public void Release()
    {
        Owner.Active = false;
        // A cancelled pop-up can leave the scale short of 1, and Expose doesn't reset it.
        Owner.Scale = new(1);
    }
}
