namespace Zephra;

/// <summary>
/// A video that a screen offers for a reward: shown when there is one, or else says why there is none, and tells the logs how it went. The
/// network knows it by its zone, the business log by its detail.
/// </summary>
public sealed class VideoOffer(string zone, string detail = "continue")
{
    ChanceInfoLogger? chance;

    /// <summary>There is a video to watch. A player who has bought something today is left alone.</summary>
    public static bool IsWelcome => MayCome && AdManager.IsPossibleToShowVideo();

    /// <summary>There is one, or soon will be.</summary>
    public static bool MayCome => AdManager.HasVideos && !PurchaseManager.IsPurchaseToday();

    /// <summary>The player sees the offer.</summary>
    public void Expose(string placement, string where, How how = How.START_EXPOSURE)
    {
        Log(placement, "Loaded");
        Follow(where, how);
    }

    public void Follow(string where, How how, bool isRepeat = false) => chance = new(where, how, isRepeat);

    /// <summary>Shows the video. Null when none began.</summary>
    public async Task<Video.Result?> Watch(string placement)
    {
        if (!GlobalNetworkChecker.IsReachable)
        {
            ConnectedFailPopup.Open().Forget();
            return null;
        }
        if (!AdManager.IsPossibleToShowVideo())
        {
            ErrorPopup.Open(ErrorType.Ad).Forget();
            return null;
        }
        Log(placement, "Show");
        chance?.ChanceClassfication(Classification.REWARD, detail);
        var closed = new TaskCompletionSource<Video.Result>();
        AdManager.ShowVideo(zone, closed.SetResult);
        var result = await closed.Task;
        bool isSeen = result == Video.Result.COMPLETE_SHOW;
        if (isSeen) Log(placement, "Complete");
        chance?.EndProcessWith(isSeen ? "success" : "unknown_error");
        if (result == Video.Result.LOAD_TIMEOUT) ErrorPopup.Open(ErrorType.Ad).Forget();
        return result;
    }

    /// <summary>Called when the popup leaves.</summary>
    public void End()
    {
        chance?.EndProcessWith("");
        chance = null;
    }

    static void Log(string placement, string step) =>
        AnalyticsHelper.LogEvent("Video", placement, step, $"{Root.Data.gameData.LevelNumber}");
}
