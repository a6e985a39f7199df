/*
 * Leads a player through the game with GameFlow, from a level over its popups to the season pass.
 * The tests clear or lose levels, tap the buttons that a player would tap and wait for each popup
 * before the next step, so the order of the calls is the order of the screens. SetTime moves the
 * player between days and seasons, and Refuse closes whatever the lobby opens, so that the next
 * level can start.
 */
namespace Zephra.Game.Tests;

/// <summary>The way from a level to the season pass, and from season to season.</summary>
public sealed class PassRoadTests
{
    static SeasonInfo Season(int number) => SeasonInfoManager.GetSeasonInfo(number)!;

    /// <summary>Closes all popups of the lobby, until none has come for 60 frames.</summary>
    static void Refuse(GameFlow flow)
    {
        // Counts all frames, while quiet starts again with each popup. A popup that Escape can't
        // close therefore ends in a failure that names it, not in an endless loop.
        int frames = 0;
        for (int quiet = 0; quiet < 60; quiet++)
        {
            Assert.True(frames++ < 3000, $"There's no way out of {GameFlow.Popup}");
            flow.Stage.Frames();
            if (GameFlow.Popup == null) continue;
            quiet = 0;
            flow.Stage.Press(Key.Escape);
        }
    }

    [Fact]
    public void It_opens_with_a_level_collects_from_then_on_and_begins_anew()
    {
        // With 36 levels cleared the pass is still closed, and the level entered below is the one
        // that opens it.
        var flow = new GameFlow(cleared: 36);
        SetTime(Season(120).StartTime.AddDays(1));
        StarterKitManager.SetShownPopup();
        flow.Enter(36);
        flow.End(isClear: true);
        flow.Stage.Until(() => GameFlow.Popup == nameof(PremiumPassAlarmPopup) && !PopupManager.IsChanging);
        flow.Tap("btnContinue");
        flow.Stage.Until(() => GameFlow.Page == nameof(MainPage) && GameFlow.Popup == nameof(PremiumPassPopup)
            && PremiumPassManager.DidShowTutorial);
        // The level that opened the pass brings no badges itself. Collecting begins with the next
        // one.
        Assert.Equal(0, Season(120).GetCount(SeasonCountType.CURRENT));

        flow.Restart();
        SetTime(Season(120).StartTime.AddDays(2));
        Refuse(flow);
        // The first level that counts. Its badge is enough for the second step, which makes the
        // lobby open the pass below.
        flow.Enter(37);
        flow.End(isClear: true);
        flow.Stage.Until(() => World.Find<ResultPopup>()?.Owner.Find("btnPlay") is { IsLive: true } && !ScreenMultiLock.IsLock);
        Assert.True(World.Find<PremiumPassClearWidget>()!.Owner.IsLive);
        flow.Tap("btnPlay");
        // A new step of the pass is open.
        flow.Stage.Until(() => GameFlow.Page == nameof(MainPage) && GameFlow.Popup == nameof(PremiumPassPopup));
        Refuse(flow);

        // Refuse has closed the pass without claiming anything, so season 120 still owes rewards.
        // That is why the popup for the last rewards comes before the announcement of season 121.
        SetTime(Season(121).StartTime.AddDays(1));
        PageManager.Change(nameof(MainPage));
        flow.Await(nameof(PremiumPassLastRewardPopup));
        flow.Tap("btnClaim");
        flow.Await(nameof(PremiumPassAlarmPopup));
        flow.Tap("btnContinue");
        Assert.Equal(121, PremiumPassManager.CurrentSeasonInfo!.SeasonNumber);
    }

    /// <summary>A main level brings its badges only once.</summary>
    [Fact]
    public void A_replay_does_not_warn_of_losing_badges()
    {
        var flow = new GameFlow(cleared: 60);
        SetTime(Season(120).StartTime.AddDays(1));
        // Level 60 is the next one to be cleared and can still bring badges. Level 5 was cleared
        // long ago, so nothing is lost by leaving it.
        foreach (var (level, hasBadges) in ((int, bool)[])[(60, true), (5, false)])
        {
            flow.Enter(level);
            Assert.Equal(hasBadges, new PremiumPassInfoView().CanActive());
        }
    }

    /// <summary>
    /// The popup after a lost level offers the season pass as a way to play on. The shop, which opens from this popup, sells the pass, too.
    /// </summary>
    [Fact]
    public void A_pass_bought_in_the_shop_to_play_on_is_paid_for_once()
    {
        var flow = new GameFlow(cleared: 60);
        SetTime(Season(120).StartTime.AddDays(1));
        StarterKitManager.SetShownPopup();
        RevivalPopup.hadFree.Value = true;
        flow.Enter(60);
        flow.End(isClear: false);
        flow.Await(nameof(RevivalPopup));
        flow.Tap("btnPlus");
        flow.Await(nameof(StorePopup));
        // The shop's button for the pass goes by the id of its bundle.
        flow.Tap(PremiumPassManager.BundleId);
        flow.Await(nameof(PremiumPassPurchasePopup));
        flow.Tap("btnBuy");
        flow.Await(nameof(PremiumPassGainPopup));
        flow.Stage.Press(Key.Escape);
        flow.Stage.Until(() => GameFlow.Popup == nameof(PremiumPassUnlockPopup));
        flow.Await(nameof(PremiumPassPopup));
        flow.Stage.Press(Key.Escape);
        // The shop has stayed open under the popups of the pass, and the popup of the lost level
        // under the shop, so they come back in reverse order.
        flow.Await(nameof(StorePopup));
        flow.Tap("btnClose");
        flow.Await(nameof(RevivalPopup));
        // The player owns the pass by now, so this button has to give the turn without another
        // purchase.
        flow.Tap("btnPass");
        flow.AwaitTurn();
        Assert.Equal(1, PurchaseManager.GetBuyCount());
    }
}
