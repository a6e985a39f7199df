namespace Zephra;

/// <summary>What follows a clear, step by step. The player waits for each; popups of other parts of the game come in between.</summary>
public abstract partial class LevelEndPopup
{
    /// <summary>In seconds.</summary>
    const float SecondLook = 0.6f;

    /// <summary>The stars land; then it's the turn of streak, piggy bank, league and mission.</summary>
    async Task CelebrateAsync()
    {
        using (ScreenMultiLock.Lock())
        {
            await After.Seconds(0.7, Leaving);
            await stars.Fill(Level.StarCount, Leaving);
            await MedalRushAnimationAsync();
            await After.Seconds(0.1, Leaving);
        }
        await ShowPiggyBankPopupsAsync();
        using (ScreenMultiLock.Lock()) await AnimateRanksAsync();
        if (MissionOverlay.ShowIfDue()) starLeagueRow.Owner.Active = false;
    }

    async Task MedalRushAnimationAsync()
    {
        int count = MedalRushManager.MedalRushCount;
        if (MedalRushManager.CanPlayEvent() && count > 0 && count <= Medal.Count) await medalRushRow.ShowAnimation();
    }

    /// <summary>
    /// A card has its button where the way on comes. The player sees the result again first, so that a second click doesn't take it away.
    /// </summary>
    protected async Task Interrupt(Func<Task> card)
    {
        await card();
        ShowCoins();
        await After.Seconds(SecondLook, Leaving);
    }

    /// <summary>Another popup may have brought some, or cost some.</summary>
    protected virtual void ShowCoins() => CoinBar.Init();

    async Task ShowPiggyBankPopupsAsync()
    {
        if (PiggyBankManager.IsFirstArrivalLevel() && UninvitedCards.TakeRoom()) await PiggyBankPopup.Introduce();
        if (!PiggyBankResultPopup.CanShowPopup) return;
        await PiggyBankResultPopup.Open();
        await After.Seconds(0.2, Leaving);
    }

    protected virtual async Task AnimateRanksAsync()
    {
        if (!StarLeagueManager.IsEnterRanking || StarLeagueManager.IsFinished) return;
        await After.Seconds(0.1, Leaving);
        await starLeagueRow.SetRankingAnimation(Leaving);
    }

    protected async Task ShowStarLeagueAlarmPopupAsync()
    {
        if (StarLeagueManager.CanShowPopup && UninvitedCards.TakeRoom(2)) await Interrupt(StarLeagueInvitation.Invite);
    }

    protected virtual Task AnimatePremiumPassProgressAsync() =>
        PremiumPassManager.CanParticipate ? premiumPassClearWidget.Animate(Leaving) : Task.CompletedTask;

    /// <summary>False where stars haven't earned one.</summary>
    protected async Task<bool> ShowNewBallAsync()
    {
        if (BallSkins.New == null) return false;
        await Interrupt(StarQuestPopup.OpenNew);
        return true;
    }
}
