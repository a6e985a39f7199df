namespace Zephra;

/// <summary>The animations that play before the player can do anything. Developers can speed them up.</summary>
public sealed partial class PremiumPassPopup
{
    const float DeveloperSpeed = 50;

    readonly SceneObject overlay;
    PremiumPassPopupState state;

    /// <summary>Whether an animation is running. Escape does nothing meanwhile.</summary>
    bool isAnimation;

    /// <summary>Whether animations run fast and the pass closes itself afterwards, for developers.</summary>
    public static bool IsDevSkip { get; set; }

    async Task Animate()
    {
        isAnimation = true;
        if (IsDevSkip) Clock.Scale = DeveloperSpeed;
        try
        {
            await (state switch
            {
                PremiumPassPopupState.Tutorial => AnimateTutorial(),
                PremiumPassPopupState.Purchase => AnimatePurchase(),
                _ => AnimateProgressUpdate(),
            });
        }
        finally
        {
            isAnimation = false;
            if (IsDevSkip) Clock.Scale = 1;
        }
        if (IsDevSkip) ClosePopup();
    }

    /// <summary>Fills the bar with the new badges, and opens the steps that they have reached.</summary>
    async Task AnimateProgressUpdate()
    {
        if (season.HasMadeProgress)
        {
            int seen = season.GetOpenSteps(SeasonCountType.PREVIOUS), open = season.GetOpenSteps(SeasonCountType.CURRENT);
            using var _ = ScreenMultiLock.Lock();
            await progressBar.UpdateProgressAsync(season, season.PreviousCount, season.CurrentCount, Leaving);
            if (open > seen) await AnimateTierUnlock(open);
            season.UpdatePreviousCount();
        }
    }

    async Task AnimateTierUnlock(int open)
    {
        await track.LightUpTo(open - 1, Leaving);
        await PremiumPassUnlockPopup.Open(PremiumPassUnlockType.TierUnlock, season);
        await track.AnimateScroll(open - 1, 1, Leaving);
        track.Open(open);
        track.Flash(Math.Min(open, season.LastIndex) - 1);
    }

    /// <summary>
    /// Shows how the premium rewards are unlocked, and scrolls up to the first step. New steps that the player hasn't seen opening are
    /// shown at the next visit.
    /// </summary>
    async Task AnimatePurchase()
    {
        using var _ = ScreenMultiLock.Lock();
        int open = season.GetOpenSteps(SeasonCountType.CURRENT);
        track.SetScrollPosition(open - 1);
        await PopupManager.WaitStable();
        await PremiumPassUnlockPopup.Open(PremiumPassUnlockType.PremiumUnlock, season);
        await track.AnimateScroll(0, 2, Leaving);
        track.Flash();
        await After.Seconds(1.5, Leaving);
        if (season.IsCompleted(SeasonCountType.PREVIOUS)) await track.LightUpTo(season.LastIndex, Leaving);
        track.OpenPremium(open);
        PremiumPassManager.DidShowPurchaseAnimation = true;
    }

    // ---- The first visit ----

    /// <summary>Scrolls through the whole track. Then the player claims the first reward and learns where to get badges.</summary>
    async Task AnimateTutorial()
    {
        PremiumPassLogger.UpdateLevelDataParamsWhenTierUnlock(season);
        PremiumPassManager.DidShowTutorial = true;
        using (ScreenMultiLock.Lock()) await track.AnimateScroll(0, 5, Leaving);
        if (season.StepInfos[0].Free is { IsClaimed: false } first)
        {
            var theme = PremiumPassTheme.Of(season);
            new PremiumPassProgressFrame(track, overlay, 54, HeadHeight + TicketLineHeight + 20).Show(first, theme, isOpen: true);
            var welcome = overlay.Bubble(54, 646, 380, 130, 158, 645).Text("", 20, 10, 340, 104, 24);
            welcome.Say(new("Welcome to the\n{0}.\nFirst reward!", new Phrase(theme.PassName)));
            await WaitFor<PremiumPassRewardPopup>();
            using (ScreenMultiLock.Lock()) await After.Seconds(0.5, Leaving);
        }
        var bar = new PremiumPassProgressBar(overlay, 52, 242, 530, 42);
        bar.UpdateProgressInstantly(season, season.PreviousCount);
        var bubble = overlay.Bubble(130, 330, 380, 100, 320, 329);
        bubble.Text("Badges open the stages.\nTap to see how to get them!", 20, 8, 340, 76, 22);
        foreach (var part in (SceneObject[])[bar.Owner, bubble]) part.Add(new Button(_ => Press(OpenHelp)));
        await WaitFor<PremiumPassHelpPopup>();
    }

    /// <summary>Lets the player tap only what is on the overlay, until a popup of the given type has opened and closed again.</summary>
    async Task WaitFor<T>()
    {
        overlay.Active = true;
        await After.Until(() => PopupManager.CurrentPopup is T, Leaving);
        overlay.Active = false;
        overlay.Clear();
        await After.Until(() => PopupManager.CurrentPopup is not T, Leaving);
    }
}
