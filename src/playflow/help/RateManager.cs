namespace Zephra;

/// <summary>Asks the player for a rating after a clear: once a day, until he has agreed.</summary>
public static class RateManager
{
    /// <summary>The level, from 1, after which it's too early.</summary>
    public const int NotOpenLevel = 10;

    static readonly Kept<DateTime> shown = new("SHOW_RATE_POPUP_DATE");
    static readonly Kept<bool> isComplete = new("RATE_COMPLETE");

    public static void SetShown() => shown.Value = ServerTimeManager.Today;
    public static bool HasShownToday() => shown.Value == ServerTimeManager.Today;

    public static void SetRateComplete() => isComplete.Value = true;
    public static bool HasCompleteRate() => isComplete.Value;

    public static bool CanShow() => !HasShownToday() && !HasCompleteRate();

    /// <summary>After a cleared level, from 1.</summary>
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
