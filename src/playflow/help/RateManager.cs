namespace Zephra;

/// <summary>Asks the player for a rating after a clear: once a day, until he has agreed.</summary>
public static class RateManager
{
    /// <summary>The level, from 1, after which it's too early.</summary>
    public const int NotOpenLevel = 10;

    const string ShowRatePopupDateKey = "SHOW_RATE_POPUP_DATE", RateCompleteKey = "RATE_COMPLETE";

    /// <summary>How earlier versions remembered that he has agreed.</summary>
    const string ObsoleteShowRatePopupKey = "SHOW_RATE";
    const int ObsoleteRateCompleteValue = 3;

    public static void SetShown() => CommonFunc.SetTime(ShowRatePopupDateKey, ServerTimeManager.Today);

    public static bool HasShownToday() =>
        Preferences.Has(ShowRatePopupDateKey)
            && CommonFunc.GetTime(ShowRatePopupDateKey, ServerTimeManager.Today).Date == ServerTimeManager.Today;

    public static void SetRateComplete() => PrefsHelper.SetDone(RateCompleteKey, true);

    public static bool HasCompleteRate() =>
        Preferences.Has(RateCompleteKey) || Preferences.GetInt(ObsoleteShowRatePopupKey) == ObsoleteRateCompleteValue;

    public static bool CanShow() => !HasShownToday() && !HasCompleteRate();

    /// <summary>For a cleared level, from 1.</summary>
    public static async Task Ask(int level)
    {
        if (level == NotOpenLevel || !CanShow()) return;
        bool isRating = await RatePopup.Open();
        SetShown();
        if (!isRating) return;
        SetRateComplete();
        ThankyouPopup.Open().Forget();
    }
}
