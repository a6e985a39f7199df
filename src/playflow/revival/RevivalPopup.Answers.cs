namespace Zephra;

/// <summary>The player's choices in the popup, and when each is offered.</summary>
public sealed partial class RevivalPopup
{
    /// <summary>The time until videos are offered again at the same level.</summary>
    const int VideoPauseSeconds = 300;

    const int MaxVideos = 3;

    /// <summary>How long the check marks of watched videos move.</summary>
    const float WatchedSeconds = 1.98f;

    /// <summary>Whether the player has used the free revival. There's only one, ever.</summary>
    internal static readonly Kept<bool> hadFree = new("FIRST_REVIVAL");

    static bool IsFree => !hadFree.Value;

    /// <summary>Whether the player has paid to go on in the current level before.</summary>
    static Kept<bool> HasPaid => new(KeyOfLevel("IsUseCoinContinueInLevel"));
    internal static Kept<DateTime> LastVideo => new(KeyOfLevel("LastWatchAdTimeAtLevel"));

    static string KeyOfLevel(string key) => $"{GameMode.Current.KeyOf(key)}_{Game.currentLevelIndex}";

    void Close(RevivalResult result)
    {
        if (btnVideo.Active) AnalyticsHelper.LogEvent("Continue_ad", watchVideoCount, CommonFunc.GetStageNameByLevelIndex(-1));
        Game.Play.watchVideoCount = watchVideoCount;
        ClosePopup(result);
    }

    /// <summary>Returns the name of the offer in the log of what the player earns and spends.</summary>
    string GetCoffreyWhere(RevivalResult result) => $"continue_{Game.Play.revivalCount}_" + result switch
    {
        RevivalResult.VideoUse => $"{watchVideoCount + 1}",
        RevivalResult.FreeUse => "free",
        RevivalResult.CoinUse => "coin",
        RevivalResult.PremiumPassPurchaseUse => "iap",
        _ => "",
    };

    // ---- For free, or for rubies ----

    void OnClickPlay()
    {
        if (!GameMode.Current.IsOn) // the golden cup has ended while the popup was open
        {
            Close(RevivalResult.NotUse);
            return;
        }
        if (IsFree)
        {
            hadFree.Value = true;
            AnalyticsHelper.LogEvent("freerevival", Game.currentLevelIndex + 1);
            Close(RevivalResult.FreeUse);
            return;
        }
        if (!Goods.Pay("coin", Game.GetRevivalCost(), GetCoffreyWhere(RevivalResult.CoinUse), "revival"))
        {
            StorePopup.Open(lacksCoins: true).Forget();
            return;
        }
        HasPaid.Value = true;
        AnalyticsHelper.LogEvent("Economy", "CONTINUE", "Revival", 1, 198);
        AppsFlyerLogger.SendEvent("Coffrey_Buy");
        chanceInfoLoggerCoin?.ChanceClassfication(Classification.USECOIN, "continue");
        chanceInfoLoggerCoin?.EndProcessWith("success");
        Close(RevivalResult.CoinUse);
    }

    // ---- For videos ----

    /// <summary>
    /// Whether videos are offered. They're only for the first revival in a level, apart from the free one, and only if the player has never
    /// paid for a revival there.
    /// </summary>
    bool CanVideo => revivalCount == 1 && !tryWatchVideo && !IsFree && IsReadyVideo && !RescuebundlePopup.IsShowPopup();

    /// <summary>
    /// Whether videos can be offered at this level now. Some time must have passed since the last one. If the last one lies far in the
    /// future, the clock has been set back since, and videos are offered, too.
    /// </summary>
    static bool IsReadyVideo => Opening.RevivalForVideos.IsReached && GlobalNetworkChecker.IsReachable
        && !HasPaid.Value && (ServerTimeManager.Now - LastVideo.Value).Duration().TotalSeconds > VideoPauseSeconds;

    public void SetVideoButton(bool isShown) => btnVideo.Active = isShown;

    async Task WatchVideo()
    {
        var result = await video.Watch("Revival");
        if (result == null) return;
        tryWatchVideo = true;
        if (result == Video.Result.COMPLETE_SHOW)
        {
            watchVideoCount++;
            LastVideo.Value = ServerTimeManager.Now;
            if (watchVideoCount < MaxVideos) video.Follow(GetCoffreyWhere(RevivalResult.VideoUse), How.EVENT_EXPOSURE);
            await SetVideoWatchInfo();
        }
        else PlayAfterVideo();
    }

    /// <summary>Shows the rows won by videos. After the last video the popup closes.</summary>
    async Task SetVideoWatchInfo()
    {
        ShowInfo(null);
        reward.Owner.Active = btnClose.Owner.Active = btnPlayOnCoin.Active = false;
        videoWatchInfo.Active = btnPlayOnAfterVideo.Active = true;
        textTitle.Say("EXTRA LINES!");
        for (int i = 0; i < watchVideoChecks.Length; i++)
        {
            var check = watchVideoChecks[i];
            if (i < watchVideoCount - 1) check.SetAlreadyChecked();
            else if (i == watchVideoCount - 1) check.SetCheckingNow();
            else if (i == watchVideoCount) check.SetNextCheck();
            else check.SetNotChecked();
        }
        using (ScreenMultiLock.Lock()) await After.Seconds(WatchedSeconds);
        if (watchVideoCount == MaxVideos) Close(RevivalResult.VideoUse);
    }

    void PlayAfterVideo()
    {
        if (watchVideoCount > 0) Close(RevivalResult.VideoUse);
        else SetPopup(infoViewController.FirstBaseInfoView);
    }

    // ---- With the season pass ----

    async Task BuyPass()
    {
        if (await PremiumPassManager.ShowPurchaseFlow(GetCoffreyWhere(RevivalResult.PremiumPassPurchaseUse), isToPlayOn: true,
            offeredSeason))
            Close(RevivalResult.PremiumPassPurchaseUse);
    }

    // ---- Giving up ----

    /// <summary>Gives up the level. If there's still something to lose that the player hasn't seen, shows that first.</summary>
    void SetSecondViewOrClose()
    {
        if (infoViewController.SecondBaseInfoView is not { } view)
        {
            GiveUp().Forget();
            return;
        }
        infoViewController.Release();
        SetPopup(view);
    }

    /// <summary>Offers a bundle to a player who lacks rubies to go on. If it's bought, the popup stays open.</summary>
    async Task GiveUp()
    {
        int lack = Game.GetRevivalCost() - Wallet.GetItemCount("coin");
        if (!IsFree && RescuebundlePopup.IsShowPopup() && await RescuebundlePopup.Open(lack)) coinBar.Init();
        else Close(RevivalResult.NotUse);
    }
}
