namespace Zephra;

/// <summary>The animations after a clear, one after another. Popups of other parts of the game come in between.</summary>
public abstract partial class LevelEndPopup
{
    async Task SuccessAnimationAsync()
    {
        using (ScreenMultiLock.Lock())
        {
            await After.Seconds(0.7, Leaving);
            await stars.Fill(Level.StarCount, Leaving);
            await MedalRushAnimationAsync();
            await After.Seconds(0.1, Leaving);
        }
        await ShowPiggyBankPopupsAsync();
        using (ScreenMultiLock.Lock())
        {
            await AnimateRanksAsync();
            ShowMissionOverlay();
            await AnimateProgressAsync();
        }
    }

    async Task MedalRushAnimationAsync()
    {
        int count = MedalRushManager.MedalRushCount;
        if (MedalRushManager.CanPlayEvent() && count > 0 && count <= Medal.Count) await medalRushRow.ShowAnimation();
    }

    async Task ShowPiggyBankPopupsAsync()
    {
        if (PiggyBankManager.IsFirstArrivalLevel)
        {
            await PiggyBankPopup.Introduce();
            ShowCoins();
        }
        if (!PiggyBankResultPopup.CanShowPopup) return;
        await PiggyBankResultPopup.Open();
        await After.Seconds(0.2, Leaving);
    }

    protected virtual async Task AnimateRanksAsync()
    {
        if (!StarLeagueManager.IsEnterRanking || StarLeagueManager.IsFinished) return;
        await After.Seconds(0.1, Leaving);
        await starLeagueRow.SetRankingAnimation(Leaving);
        await After.Seconds(0.1, Leaving);
    }

    void ShowMissionOverlay()
    {
        if (MissionOverlay.ShowIfDue()) starLeagueRow.Owner.Active = false;
    }

    /// <summary>Shows the player's progress after the clear.</summary>
    protected virtual Task AnimateProgressAsync() => AnimatePremiumPassProgressAsync();

    protected virtual Task AnimatePremiumPassProgressAsync() =>
        PremiumPassManager.CanParticipate ? premiumPassClearWidget.Animate(Leaving) : Task.CompletedTask;

    // ---- Popups that come once the player can go on ----

    /// <summary>Shows what the clear has opened, one popup after another.</summary>
    protected abstract Task ShowNewsAsync();

    /// <summary>
    /// Explains once how stars unlock balls, and shows the latest ball that the player can claim. Returns false if that isn't due.
    /// </summary>
    protected async Task<bool> ShowStarQuestTutorialPopupAsync()
    {
        if (!StarQuestTutorialPopup.IsDue) return false;
        await StarQuestTutorialPopup.Open();
        await StarQuestPopup.Open(BallSkins.Claimable.Last().key);
        ShowCoins();
        return true;
    }

    /// <summary>
    /// Tells the player that they're in the star league. Then the popup closes, and the next page shows the league's table.
    /// </summary>
    protected async Task ShowStarLeagueAlarmPopupAsync()
    {
        if (!StarLeagueManager.CanShowPopup) return;
        await StarLeagueAlarmPopup.Open();
        ClosePopup(WayOn.StarLeague);
    }

    /// <summary>Updates the rubies: another popup may have changed their number.</summary>
    protected virtual void ShowCoins() => CoinBar.Init();
}
