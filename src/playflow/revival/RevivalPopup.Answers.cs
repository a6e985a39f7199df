namespace Zephra;

/// <summary>What the player can do, and when.</summary>
public sealed partial class RevivalPopup
{
    /// <summary>Seconds from one to the next at the same level.</summary>
    const int VideoPause = 300;

    const int MostVideos = 3;

    /// <summary>While the ticks of watched videos move.</summary>
    const float WatchedSeconds = 1.98f;

    /// <summary>Once in the player's life.</summary>
    internal static readonly Kept<bool> hadFree = new("FIRST_REVIVAL");

    static bool IsFree => !hadFree.Value;

    /// <summary>The player has paid to go on in the level that is played.</summary>
    static Kept<bool> HasPaid => new(KeyOfLevel("IsUseCoinContinueInLevel"));
    internal static Kept<DateTime> LastVideo => new(KeyOfLevel("LastWatchAdTimeAtLevel"));

    static string KeyOfLevel(string key) => $"{GameMode.Current.KeyOf(key)}_{Game.currentLevelIndex}";

    void Close(RevivalResult result)
    {
        if (btnVideo.Active) AnalyticsHelper.LogEvent("Continue_ad", watchVideoCount, CommonFunc.GetStageNameByLevelIndex(-1));
        Game.Play.watchVideoCount = watchVideoCount;
        ClosePopup(result);
    }

    /// <summary>Names the offer to the business log.</summary>
    string GetCoffreyWhere(RevivalResult result) => $"continue_{Game.Play.revivalCount}_" + result switch
    {
        RevivalResult.VideoUse => $"{watchVideoCount + 1}",
        RevivalResult.FreeUse => "free",
        RevivalResult.CoinUse => "coin",
        RevivalResult.PremiumPassPurchaseUse => "iap",
        _ => "",
    };

    // ---- While it's worth something ----

    static bool IsWorthClearing => GameMode.Current.IsWorthClearing(Game.currentLevelData!);

    /// <summary>Something that the player would lose is over.</summary>
    bool IsLossOver => watchVideoCount == 0 && (IsOver(shownView) || IsOver(infoViewController.SecondBaseInfoView));

    static bool IsOver(BaseInfoView? view) => view?.CanActive() == false;

    /// <summary>
    /// An event's end takes the offer along, and all that the player has opened above it to pay for it. Lines that he has watched a video
    /// for stay his.
    /// </summary>
    async Task FollowTime()
    {
        while (IsWorthClearing)
        {
            await After.Until(() => IsLossOver || !IsWorthClearing, Leaving);
            if (!IsLossOver) continue;
            SetInfoView();
            SetPopup(infoViewController.FirstBaseInfoView);
            btnPlayOnCoin.Get<Button>()!.MarkAsNew(); // a click in flight was meant for what the card showed before
            btnClose.MarkAsNew();
        }
        await After.Until(static () => !PopupManager.IsChanging && !ScreenLock.IsLock, Leaving);
        if (watchVideoCount == 0) PopupManager.CloseAll(destroy: false);
        else btnVideo.Active = false;
    }

    // ---- For nothing, or for coins ----

    void OnClickPlay()
    {
        if (!IsWorthClearing || IsLossOver) return; // the popup is about to say so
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

    /// <summary>Only the first time in a level, and not where the player has paid before.</summary>
    bool CanVideo => revivalCount == 1 && !tryWatchVideo && !IsFree && IsReadyVideo && !RescuebundlePopup.IsShowPopup();

    /// <summary>A video that was seen in the future counts no more: somebody has set the clock since.</summary>
    static bool IsReadyVideo => Opening.RevivalForVideos.IsReached && GlobalNetworkChecker.IsReachable
        && !HasPaid.Value && (ServerTimeManager.Now - LastVideo.Value).Duration().TotalSeconds > VideoPause;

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
            if (watchVideoCount < MostVideos) video.Follow(GetCoffreyWhere(RevivalResult.VideoUse), How.EVENT_EXPOSURE);
            await SetVideoWatchInfo();
        }
        else PlayAfterVideo();
    }

    /// <summary>Shows what the videos have brought. The last one ends it.</summary>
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
        if (watchVideoCount == MostVideos) Close(RevivalResult.VideoUse);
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

    // ---- Not at all ----

    /// <summary>First the player is told what he loses.</summary>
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

    /// <summary>If he buys the bundle, he has the coins to go on.</summary>
    async Task GiveUp()
    {
        int lack = Game.GetRevivalCost() - Wallet.GetItemCount("coin");
        if (!IsFree && RescuebundlePopup.IsShowPopup() && await RescuebundlePopup.Open(lack)) coinBar.Init();
        else Close(RevivalResult.NotUse);
    }
}
