namespace Zephra;

/// <summary>
/// Asks for a rating after the player has cleared a level that brings rubies: at most once a day, until the player has agreed.
/// </summary>
public static class RateManager
{
    /// <summary>A level that brings rubies, but after which the player isn't asked: it's too early. Levels count from 1.</summary>
    public const int NotOpenLevel = 10;

    const string ShowRatePopupDateKey = "SHOW_RATE_POPUP_DATE";

    /// <summary>The value of <see cref="obsoleteShow"/> if the player has agreed.</summary>
    const int ObsoleteRateCompleteValue = 3;

    static readonly Kept<bool> isComplete = new("RATE_COMPLETE");

    /// <summary>The value in which earlier versions stored whether the player has agreed. It's only read, never written.</summary>
    static readonly Kept<int> obsoleteShow = new("SHOW_RATE");

    public static void SetShown() => CommonFunc.SetTime(ShowRatePopupDateKey, ServerTimeManager.Today);

    /// <summary>
    /// Whether the player was asked today. A stored date that can't be read counts as today, since they may have been asked.
    /// </summary>
    public static bool HasShownToday() => Preferences.Has(ShowRatePopupDateKey)
        && CommonFunc.GetTime(ShowRatePopupDateKey, ServerTimeManager.Today) == ServerTimeManager.Today;

    public static void SetRateComplete() => isComplete.Value = true;
    public static bool HasCompleteRate() => isComplete.Value || obsoleteShow.Value == ObsoleteRateCompleteValue;

    public static bool CanShow() => !HasShownToday() && !HasCompleteRate();

    /// <summary>Whether the player should be asked after clearing the level of this number, from 1.</summary>
    public static bool IsDue(int level) => level != NotOpenLevel && CanShow();

    public static async Task Ask()
    {
        bool isRating = await RatePopup.Open();
        SetShown();
        if (!isRating) return;
        SetRateComplete();
        ThankyouPopup.Open().Forget();
    }
}
