namespace Zephra;

/// Asks the player for a rating after a clear: once a day, until he has agreed.
public static class RateManager
{
    /// The level, from 1, after which it's too early.
    public const int NotOpenLevel = 10;

    const string ShowRatePopupDateKey = "SHOW_RATE_POPUP_DATE", RateCompleteKey = "RATE_COMPLETE";

    /// How earlier versions remembered that he has agreed.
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

    /// For a cleared level, from 1.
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
