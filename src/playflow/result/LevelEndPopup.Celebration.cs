namespace Zephra;

/// <summary>What follows a clear, step by step. The player waits for each; popups of other parts of the game come in between.</summary>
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

    /// <summary>How far the clear has brought the player.</summary>
    protected virtual Task AnimateProgressAsync() => AnimatePremiumPassProgressAsync();

    protected virtual Task AnimatePremiumPassProgressAsync() =>
        PremiumPassManager.CanParticipate ? premiumPassClearWidget.Animate(Leaving) : Task.CompletedTask;

    // ---- Over the result, once the way on is there ----

    /// <summary>What the clear has opened, one card after another.</summary>
    protected abstract Task ShowNewsAsync();

    /// <summary>Once: how stars bring balls, and the last one that they have brought. False where there's nothing to tell.</summary>
    protected async Task<bool> ShowStarQuestTutorialPopupAsync()
    {
        if (!StarQuestTutorialPopup.IsDue) return false;
        await StarQuestTutorialPopup.Open();
        await StarQuestPopup.Open(BallSkins.Claimable.Last().key);
        ShowCoins();
        return true;
    }

    /// <summary>The page that the player comes to shows him his table.</summary>
    protected async Task ShowStarLeagueAlarmPopupAsync()
    {
        if (!StarLeagueManager.CanShowPopup) return;
        await StarLeagueAlarmPopup.Open();
        ClosePopup(WayOn.StarLeague);
    }

    /// <summary>Another popup may have brought some, or cost some.</summary>
    protected virtual void ShowCoins() => CoinBar.Init();
}
